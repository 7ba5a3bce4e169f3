#pragma once

#include <cstdint>
#include <vector>

#include "client/masterdata/RowKinds.hpp"

namespace talvora {

struct MyVillageRow;

class Random;

// The position of a cell in the village, along the world's axes.
struct GridPoint {
  std::int32_t X = 0, Z = 0;
  bool operator==(const GridPoint&) const = default;
};

// The cells under a building. X and Z are the corner with the lowest coordinates.
struct Footprint {
  std::int32_t X = 0, Z = 0, Width = 1, Height = 1;
};

// The position and rotation of a building. X and Y are its corner with the lowest coordinates. Of and ApplyTo accept
// any type that has a building's position and angle.
struct Spot {
  std::int32_t X = 0, Y = 0;
  BuildingRotation Angle{};

  template <class Building>
  static Spot Of(const Building& building) {
    return {building.X, building.Y, building.RotateAngle};
  }
  template <class Building>
  void ApplyTo(Building& building) const {
    building.SetPosition(X, Y);
    building.RotateAngle = Angle;
  }
  bool operator==(const Spot&) const = default;
};

// Returns the cells that a building covers. During an upgrade, the building already has the size of its next level.
Footprint FootprintOf(std::int32_t buildingId, std::int32_t level, bool isUpgrading, const Spot& spot);

// The cells of a village, with the bushes, buildings and boxes on them. Client and server use it to check whether a
// building fits.
class VillageGrid {
 public:
  enum class GroundType : std::int32_t { Sea = 0, Ground = 1, Hill = 2 };
  struct Cell {
    GroundType Ground = GroundType::Sea;
    std::int32_t BushId = 0, InitBushId = 0;  // current bush, and the one in the layout; 0 and 1 mean none
    std::int32_t BuildingId = 0, BuildingUniqueId = 0;
    std::int32_t BushItemBoxId = 0, BushItemBoxUniqueId = 0;

    bool IsBuild() const;
  };
  static constexpr std::int32_t NoBuilding = -1;

  // Creates a village with all its bushes and without buildings. If the layout's data doesn't match its width and
  // height, the grid is empty.
  explicit VillageGrid(const MyVillageRow& layout);

  const Cell* GetCell(std::int32_t x, std::int32_t z) const;  // null outside the grid
  // Returns the cells that the bush originally covered, even if it has been cleared.
  std::vector<GridPoint> GetBushPositions(std::int32_t bushId) const;

  // True if the cell and all cells within `size` cells of it are free.
  bool IsBuild(std::int32_t x, std::int32_t z, std::int32_t size = 0) const;
  bool IsBuildingOver(const Footprint& footprint) const;  // true if part of it is outside the grid
  // True if all cells of the footprint are free. Cells of the building with `buildingUniqueId` count as free.
  bool IsBuildingBuild(const Footprint& footprint, std::int32_t buildingUniqueId = NoBuilding) const;

  // Skips cells outside the grid, and overwrites cells that belong to another building.
  void MarkBuilding(const Footprint& footprint, std::int32_t buildingId, std::int32_t uniqueId);
  void ClearGridBuilding(const Footprint& footprint) { MarkBuilding(footprint, 0, 0); }
  void MarkBushItemBox(GridPoint point, std::int32_t boxId, std::int32_t uniqueId);
  void UnmarkBushItemBox(GridPoint point) { MarkBushItemBox(point, 0, 0); }
  void RemoveBush(std::int32_t bushId);
  void AddBush(std::int32_t bushId);

  // Returns positions for item boxes after a bush has been cleared. If possible, they are apart from each other and
  // from the bush's edge. Returns fewer than `count` if there aren't enough free cells.
  std::vector<GridPoint> GetEmptyPositionInBush(std::int32_t bushId, std::size_t count, Random& random) const;

 private:
  Cell* FindCell(std::int32_t x, std::int32_t z) { return const_cast<Cell*>(GetCell(x, z)); }

  std::int32_t startX_, startZ_;  // position of the first cell; z decreases with each row
  std::int32_t width_ = 0, height_ = 0;
  std::vector<Cell> cells_;
};

}  // namespace talvora
