// Roads and walls: tiles of one cell that join those of their own design beside them.
#pragma once

#include <optional>
#include <vector>

#include "client/state/village/BuildingState.hpp"
#include "client/village/objects/VillageBuilding.hpp"

namespace talvora {

class LinkedDecoration : public VillageBuilding {
 public:
  std::vector<Ref<Object>> ImageSide;

  // Until it is refreshed, and while it is carried, it shows only its first piece.
  void Init(BuildingState::BuildingPtr building) override;
  void SetMove() override;

 protected:
  void SetActiveSide(std::size_t index) const;
  bool IsSameAt(std::int32_t dx, std::int32_t dz) const;

  DESCRIBE(INHERITS(VillageBuilding), FIELDS(ImageSide))
};

// Its shapes are: straight, corner, junction, crossing.
class BuildingDecoRoad : public LinkedDecoration {
 public:
  struct Sides {
    bool Left, Right, Up, Down;
  };
  struct Tile {
    std::size_t Shape;
    std::optional<float> Angle;  // none for a tile that lies alone
    bool operator==(const Tile&) const = default;
  };
  static Tile TileFor(Sides same);

  void Refresh() override;

  DESCRIBE(INHERITS(LinkedDecoration))
};

// Its pieces are: the post, the one towards +x, the one towards +z. So each joint is drawn once.
class BuildingDecoWall : public LinkedDecoration {
 public:
  void Refresh() override;

  DESCRIBE(INHERITS(LinkedDecoration))
};

}  // namespace talvora
