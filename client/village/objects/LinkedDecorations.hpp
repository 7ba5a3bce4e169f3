// Roads and walls: tiles of one cell that connect to neighbouring tiles of the same kind.
#pragma once

#include <optional>
#include <vector>

#include "client/state/village/BuildingState.hpp"
#include "client/village/objects/VillageBuilding.hpp"

namespace talvora {

class LinkedDecoration : public VillageBuilding {
 public:
  std::vector<Ref<Object>> ImageSide;

  // Shows only the first piece until Refresh(), and while the player is moving the tile.
  void Init(BuildingState::BuildingPtr building) override;
  void SetMove() override;

 protected:
  void SetActiveSide(std::size_t index) const;
  bool IsSameAt(std::int32_t dx, std::int32_t dz) const;

  DESCRIBE(INHERITS(VillageBuilding), FIELDS(ImageSide))
};

// The shapes in ImageSide are: straight, corner, junction, crossing.
class BuildingDecoRoad : public LinkedDecoration {
 public:
  struct Sides {
    bool Left, Right, Up, Down;
  };
  struct Tile {
    std::size_t Shape;
    std::optional<float> Angle;  // empty for a single tile
    bool operator==(const Tile&) const = default;
  };
  static Tile TileFor(Sides same);

  void Refresh() override;

  DESCRIBE(INHERITS(LinkedDecoration))
};

// The pieces in ImageSide are: the post, the wall towards +x, the wall towards +z. Each tile draws only these two
// sides, so no wall is drawn twice.
class BuildingDecoWall : public LinkedDecoration {
 public:
  void Refresh() override;

  DESCRIBE(INHERITS(LinkedDecoration))
};

}  // namespace talvora
