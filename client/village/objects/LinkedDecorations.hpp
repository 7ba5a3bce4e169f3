// Roads and walls. Each tile covers one cell and connects to neighbouring tiles of the same kind.
#pragma once

#include <optional>
#include <vector>

#include "client/state/village/BuildingState.hpp"
#include "client/village/objects/VillageBuilding.hpp"

namespace talvora {

class LinkedDecoration : public VillageBuilding {
 public:
  std::vector<Ref<Object>> ImageSide;

  // Show the tile without connections to its neighbours. Refresh() adds the connections.
  void Init(BuildingState::BuildingPtr building) override;
  void SetMove() override;

 protected:
  void SetActiveSide(std::size_t index) const;
  bool HasSameTileAt(std::int32_t dx, std::int32_t dz) const;

  DESCRIBE(INHERITS(VillageBuilding), FIELDS(ImageSide))
};

// A road tile. ImageSide contains its possible shapes: straight, corner, junction and crossing.
class BuildingDecoRoad : public LinkedDecoration {
 public:
  struct Sides {
    bool Left, Right, Up, Down;
  };
  struct Tile {
    std::size_t Shape;
    std::optional<float> Angle;  // empty for a tile without neighbours, which isn't rotated
    bool operator==(const Tile&) const = default;
  };
  static Tile TileFor(Sides same);

  void Refresh() override;

  DESCRIBE(INHERITS(LinkedDecoration))
};

// A wall tile. ImageSide contains a post, and the walls to the neighbours at +x and +z. The neighbours at -x and -z
// draw the other two walls.
class BuildingDecoWall : public LinkedDecoration {
 public:
  void Refresh() override;

  DESCRIBE(INHERITS(LinkedDecoration))
};

}  // namespace talvora
