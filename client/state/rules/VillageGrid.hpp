#pragma once

#include <cstdint>
#include <vector>

#include "client/masterdata/RowKinds.hpp"

namespace talvora {

struct MyVillageRow;

class Random;

// A cell of the village: x and z count cells along the world's axes.
struct GridPoint {
  std::int32_t X = 0, Z = 0;
  bool operator==(const GridPoint&) const = default;
};

// The cells under a building, from its corner with the lowest x and z.
struct Footprint {
  std::int32_t X = 0, Z = 0, Width = 1, Height = 1;
};

// Where a building stands: its corner with the lowest x and y, and how it is turned. `Of` and `Put` take any record of
// one.
struct Spot {
  std::int32_t X = 0, Y = 0;
  BuildingRotation Angle{};

  template <class Building>
  static Spot Of(const Building& building) {
    return {building.X, building.Y, building.RotateAngle};
  }
  template <class Building>
  void Put(Building& building) const {
    building.SetPosition(X, Y);
    building.RotateAngle = Angle;
  }
  bool operator==(const Spot&) const = default;
};

// The cells that a building covers. One in an upgrade takes the room of its next level already.
Footprint CellsOf(std::int32_t buildingId, std::int32_t level, bool isUpgrading, const Spot& spot);

// What lies on each cell of a village, and where something more may stand. Client and server both ask it.
class VillageGrid {
 public:
  enum class GroundType : std::int32_t { Sea = 0, Ground = 1, Hill = 2 };
  struct Cell {
    GroundType Ground = GroundType::Sea;
    std::int32_t BushId = 0, InitBushId = 0;  // now, and in the layout; 0 and 1 are none
    std::int32_t BuildingId = 0, BuildingUniqueId = 0;
    std::int32_t BushItemBoxId = 0, BushItemBoxUniqueId = 0;

    bool IsBuild() const;
  };
  static constexpr std::int32_t NoBuilding = -1;

  // Under all its bushes, and empty. A layout whose list doesn't fit its size gives a grid without cells.
  explicit VillageGrid(const MyVillageRow& layout);

  const Cell* GetCell(std::int32_t x, std::int32_t z) const;  // null outside
  // In the order of the layout, whether the bush still stands or not.
  std::vector<GridPoint> GetBushPositions(std::int32_t bushId) const;

  // Whether the cell is free, and all within `size` cells of it.
  bool IsBuild(std::int32_t x, std::int32_t z, std::int32_t size = 0) const;
  bool IsBuildingOver(const Footprint& footprint) const;  // reaches beyond the grid
  // The cells of the building with that unique id count as free.
  bool IsBuildingBuild(const Footprint& footprint, std::int32_t buildingUniqueId = NoBuilding) const;

  // Cells outside are skipped. An upgrade can grow a building over its neighbour: after a change, mark all anew.
  void MarkBuilding(const Footprint& footprint, std::int32_t buildingId, std::int32_t uniqueId);
  void ClearGridBuilding(const Footprint& footprint) { MarkBuilding(footprint, 0, 0); }
  void MarkBushItemBox(GridPoint point, std::int32_t boxId, std::int32_t uniqueId);
  void UnmarkBushItemBox(GridPoint point) { MarkBushItemBox(point, 0, 0); }
  void RemoveBush(std::int32_t bushId);
  void AddBush(std::int32_t bushId);

  // Where the boxes fall when the bush is unlocked: apart from each other and from its edge, as far as there is room.
  // Fewer than `count` where it has too few free cells.
  std::vector<GridPoint> GetEmptyPositionInBush(std::int32_t bushId, std::size_t count, Random& random) const;

 private:
  Cell* Find(std::int32_t x, std::int32_t z) { return const_cast<Cell*>(GetCell(x, z)); }

  std::int32_t startX_, startZ_;  // of the first cell; the rows run towards lower z
  std::int32_t width_ = 0, height_ = 0;
  std::vector<Cell> cells_;
};

}  // namespace talvora
