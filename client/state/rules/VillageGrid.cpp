/*
 * Keeps the village as a flat, row-by-row array of cells and answers whether buildings and item
 * boxes fit on it. The constructor fills the cells from the layout; the Mark functions and the
 * bush functions then change them, and the checks read them through GetCell, which turns world
 * coordinates into an index. FootprintOf supplies the rectangles that callers pass to the checks
 * and to MarkBuilding. MarkBuilding does no check of its own, so callers must call IsBuildingBuild
 * first if occupied cells matter.
 */
#include "client/state/rules/VillageGrid.hpp"

#include <algorithm>
#include <array>

#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/VillageTables.hpp"
#include "engine/base/Random.hpp"

namespace talvora {

Footprint FootprintOf(std::int32_t buildingId, std::int32_t level, bool isUpgrading, const Spot& spot) {
  const auto cells = [&spot](const auto& row) {
    return Footprint{spot.X, spot.Y, row.GetWidth(spot.Angle), row.GetHeight(spot.Angle)};
  };
  const auto row = BuildingRows().GetBuildingData(buildingId);
  if (!row) return {spot.X, spot.Y, 0, 0};
  // Buildings without upgrades have their size in the main row; the others have one size per
  // level, and the main row is only the fallback.
  if (row->Upgrade == BuildingRow::UpgradeType::None) return cells(*row);
  // Keep the current size if the table doesn't have the next level.
  auto size = isUpgrading ? BuildingRows().GetBuildingUpgrade(buildingId, level + 1) : nullptr;
  if (!size) size = BuildingRows().GetBuildingUpgrade(buildingId, level);
  return size ? cells(*size) : cells(*row);
}

bool VillageGrid::Cell::IsBuild() const {
  return Ground == GroundType::Ground && BushId <= 1 && BuildingId == 0 && BuildingUniqueId == 0 &&
         BushItemBoxId == 0 && BushItemBoxUniqueId == 0;
}

VillageGrid::VillageGrid(const MyVillageRow& layout) : startX_(layout.StartX), startZ_(layout.StartY) {
  constexpr std::int64_t ValuesPerCell = 3;
  const std::int64_t count = std::int64_t{layout.Width} * layout.Height;
  const std::int64_t values = std::ssize(layout.Datas);
  // Returns before the width and height are set, so both stay 0 and GetCell finds nothing. A
  // layout of 4 by 5 cells needs exactly 60 values.
  if (layout.Width < 1 || values % ValuesPerCell != 0 || values / ValuesPerCell != count) return;
  width_ = layout.Width;
  height_ = layout.Height;
  cells_.resize(static_cast<std::size_t>(count));
  for (const std::int32_t* value = layout.Datas.data(); Cell & cell : cells_) {
    cell.Ground = GroundType{value[0]};
    // InitBushId keeps the layout's bush for good, while BushId changes when the bush is cleared
    // or restored. The third value of each cell isn't read.
    cell.BushId = cell.InitBushId = value[1];
    value += ValuesPerCell;
  }
}

const VillageGrid::Cell* VillageGrid::GetCell(std::int32_t x, std::int32_t z) const {
  // Rows count downwards from startZ_. If the grid starts at (-10, 20) and is 30 wide, (-8, 19) is
  // column 2 of row 1, at index 32. The 64-bit subtraction can't overflow for extreme coordinates.
  const std::int64_t column = std::int64_t{x} - startX_, row = std::int64_t{startZ_} - z;
  if (column < 0 || column >= width_ || row < 0 || row >= height_) return nullptr;
  return &cells_[static_cast<std::size_t>(row * width_ + column)];
}

std::vector<GridPoint> VillageGrid::GetBushPositions(std::int32_t bushId) const {
  std::vector<GridPoint> points;
  for (std::int32_t index = 0; const Cell& cell : cells_) {
    // Reverses the calculation in GetCell.
    if (cell.InitBushId == bushId) points.push_back({startX_ + index % width_, startZ_ - index / width_});
    ++index;
  }
  return points;
}

bool VillageGrid::IsBuild(std::int32_t x, std::int32_t z, std::int32_t size) const {
  // A size of 1 at (5, 5) checks the 3 by 3 cells from (4, 4). A negative size passes without
  // looking at the grid.
  return size < 0 || IsBuildingBuild({x - size, z - size, 2 * size + 1, 2 * size + 1});
}

bool VillageGrid::IsBuildingOver(const Footprint& footprint) const {
  // The grid is a rectangle, so two opposite corners inside it mean that the whole footprint is
  // inside.
  return !GetCell(footprint.X, footprint.Z) ||
         !GetCell(footprint.X + footprint.Width - 1, footprint.Z + footprint.Height - 1);
}

bool VillageGrid::IsBuildingBuild(const Footprint& footprint, std::int32_t buildingUniqueId) const {
  if (IsBuildingOver(footprint)) return false;
  for (std::int32_t z = footprint.Z; z < footprint.Z + footprint.Height; ++z) {
    for (std::int32_t x = footprint.X; x < footprint.X + footprint.Width; ++x) {
      const Cell& cell = *GetCell(x, z);
      // Cells of the given building pass regardless of ground or bush. The default of -1 matches
      // no empty cell; passing 0 would match them all and skip their ground and bush checks.
      if (cell.BuildingUniqueId != buildingUniqueId && !cell.IsBuild()) return false;
    }
  }
  return true;
}

void VillageGrid::MarkBuilding(const Footprint& footprint, std::int32_t buildingId, std::int32_t uniqueId) {
  for (std::int32_t z = footprint.Z; z < footprint.Z + footprint.Height; ++z) {
    for (std::int32_t x = footprint.X; x < footprint.X + footprint.Width; ++x) {
      Cell* cell = FindCell(x, z);
      if (!cell) continue;
      cell->BuildingId = buildingId;
      cell->BuildingUniqueId = uniqueId;
    }
  }
}

void VillageGrid::MarkBushItemBox(GridPoint point, std::int32_t boxId, std::int32_t uniqueId) {
  Cell* cell = FindCell(point.X, point.Z);
  if (!cell) return;
  cell->BushItemBoxId = boxId;
  cell->BushItemBoxUniqueId = uniqueId;
}

// Compares InitBushId, because BushId is 0 after removal and AddBush couldn't find the same cells
// again.
void VillageGrid::RemoveBush(std::int32_t bushId) {
  for (Cell& cell : cells_)
    if (cell.InitBushId == bushId) cell.BushId = 0;
}

void VillageGrid::AddBush(std::int32_t bushId) {
  for (Cell& cell : cells_)
    if (cell.InitBushId == bushId) cell.BushId = bushId;
}

std::vector<GridPoint> VillageGrid::GetEmptyPositionInBush(std::int32_t bushId, std::size_t count,
                                                           Random& random) const {
  constexpr std::int32_t Reserved = 1'000'000;
  constexpr std::size_t MaxBoxes = 100;
  // The boxes under this bush have fixed positions, because the tutorial points at them.
  constexpr std::int32_t TutorialBush = 202;
  constexpr std::array<GridPoint, 2> TutorialPlaces{{{-9, -13}, {-9, -14}}};

  // Works on a copy, so the bush and the reservations below don't affect the real grid.
  VillageGrid cleared = *this;
  cleared.RemoveBush(bushId);
  std::vector<GridPoint> preferred, others;
  for (const GridPoint point : GetBushPositions(bushId)) {
    // A preferred cell has only free neighbours. Its reservation then makes adjacent cells fail
    // this test, so they can only become second choices.
    if (cleared.IsBuild(point.X, point.Z, 1)) {
      preferred.push_back(point);
      cleared.MarkBushItemBox(point, Reserved, 0);
    } else if (cleared.IsBuild(point.X, point.Z)) {
      others.push_back(point);
    }
  }

  std::vector<GridPoint> chosen;
  // Draws from the second choices only once the preferred cells run out. Each drawn cell is
  // erased, so no position is drawn twice.
  while (chosen.size() < std::min(count, MaxBoxes) && !(preferred.empty() && others.empty())) {
    std::vector<GridPoint>& points = preferred.empty() ? others : preferred;
    const auto point = points.begin() + random.range(std::int64_t{0}, std::ssize(points));
    chosen.push_back(*point);
    points.erase(point);
  }
  // Replaces at most the first two positions, so the number of results stays the same.
  if (bushId == TutorialBush)
    std::copy_n(TutorialPlaces.begin(), std::min(chosen.size(), TutorialPlaces.size()), chosen.begin());
  return chosen;
}

}  // namespace talvora
