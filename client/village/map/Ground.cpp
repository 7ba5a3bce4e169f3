/*
 * Converts between screen points, terrain positions, grid points and array points, and finds free
 * places for buildings. Array points count from the layout's start, with rows running towards
 * smaller Z. InitMapHeight measures the terrain once per cell, and cell positions then use the
 * stored heights, which are 0 until that call. untouched_ keeps the grid as it was laid out, so
 * that ResetCells can bring it back.
 */
#include "client/village/map/Ground.hpp"

#include <algorithm>

#include "client/foundation/GameLayers.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/VillageTables.hpp"
#include "engine/base/Random.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora::Village {
namespace {

constexpr float CellMiddle = 2;  // distance from a cell's edge to the point that represents its position

std::optional<RayHit> RaycastTerrain(const Ray& ray) {
  return World::current().service<Physics>().raycast(ray, Physics::Unlimited, GameLayers::MaskOf(GameLayers::Terrain));
}

// Returns the index of the cell at a coordinate. On the border of two cells, returns the higher index, or the lower one
// if the coordinate is negative.
std::int32_t CellIndexOf(float coordinate) {
  // The casts and the division cut towards zero, so negative coordinates need one less. With a
  // CellSize of 4, 7.9 gives 1 and -0.5 gives -1 instead of 0.
  return static_cast<std::int32_t>(coordinate) / Ground::CellSize - (coordinate < 0 ? 1 : 0);
}

// Returns the distance from the first cell's position to the middle of a row of cells.
float OffsetToMiddle(std::int32_t cells) {
  // With a CellSize of 4, three cells give 4, the position of the second cell, and two cells give
  // 2, the border between them.
  const std::int32_t half = cells / 2;
  return static_cast<float>(half * Ground::CellSize) - (cells % 2 == 0 ? CellMiddle : 0);
}

}  // namespace

Ground::Ground(const MyVillageRow& layout)
    : VillageGrid(layout), untouched_(*this), start_{layout.StartX, layout.StartY} {
  // If the start lies outside the grid, heights_ stays empty and AllCells returns nothing.
  if (!GetCell(start_.X, start_.Z)) return;
  columns_ = layout.Width;
  rows_ = layout.Height;
  heights_.resize(static_cast<std::size_t>(columns_) * static_cast<std::size_t>(rows_));
}

void Ground::InitMapHeight() {
  for (std::size_t index = 0; const GridPoint point : AllCells()) {
    Vec3 above = GetCellPosition(point);
    above.y = 100;
    // AllCells runs row by row, the same order in which heights_ is indexed. A cell whose ray hits
    // no terrain keeps its previous height.
    if (const auto hit = RaycastTerrain({above, -Up})) heights_[index] = hit->point.y + CellHeightUp;
    ++index;
  }
}

void Ground::ResetCells() { static_cast<VillageGrid&>(*this) = untouched_; }

std::vector<GridPoint> Ground::AllCells() const {
  std::vector<GridPoint> cells;
  cells.reserve(heights_.size());
  for (std::int32_t row = 0; row < rows_; ++row)
    for (std::int32_t column = 0; column < columns_; ++column) cells.push_back(ArrayToBuildingPoint({column, row}));
  return cells;
}

void Ground::MarkBuilding(const Building& building) {
  MarkBuilding(building.GetFootprint(), building.BuildingId, building.UniqueId);
}

void Ground::ChangeBuildingUniqueId(std::int32_t uniqueId, std::int32_t changeId) {
  for (const auto [x, z] : AllCells())
    if (const Cell* cell = GetCell(x, z); cell->BuildingUniqueId == uniqueId)
      MarkBuilding({x, z}, cell->BuildingId, changeId);
}

std::int32_t Ground::GetCellBuildingId(std::int32_t x, std::int32_t z) const {
  const Cell* cell = GetCell(x, z);
  return cell ? cell->BuildingId : 0;
}

GridPoint Ground::BuildingToArrayPoint(GridPoint point) const {
  // Points outside the area move to its nearest edge: with a start X of 10 and 8 columns, X 12
  // gives column 2, X 5 gives 0 and X 30 gives 7. The maximum is taken last, so that an empty area
  // gives 0 and not -1.
  return {std::max(0, std::min(point.X - start_.X, columns_ - 1)),
          std::max(0, std::min(start_.Z - point.Z, rows_ - 1))};
}

GridPoint Ground::ArrayToBuildingPoint(GridPoint arrayPoint) const {
  return {start_.X + arrayPoint.X, start_.Z - arrayPoint.Z};
}

Vec3 Ground::GetCellPosition(GridPoint point) const {
  const auto [column, row] = BuildingToArrayPoint(point);
  const auto [x, z] = ArrayToBuildingPoint({column, row});
  const float height = heights_.empty() ? 0 : heights_[row * columns_ + column];
  return {static_cast<float>(x * CellSize) + CellMiddle, height, static_cast<float>(z * CellSize) + CellMiddle};
}

float Ground::GetTerrainHeight(const Footprint& cells) const {
  // This value is returned if the footprint contains no cells.
  float highest = -1000;
  for (std::int32_t z = cells.Z; z < cells.Z + cells.Height; ++z)
    for (std::int32_t x = cells.X; x < cells.X + cells.Width; ++x) highest = std::max(highest, GetCellHeight(x, z));
  return highest;
}

Vec3 Ground::GetBuildingCenterPosition(const Footprint& cells) const {
  // The height is that of the corner cell, because the offset changes only x and z.
  return GetCellPosition({cells.X, cells.Z}) + Vec3(OffsetToMiddle(cells.Width), 0, OffsetToMiddle(cells.Height));
}

GridPoint Ground::TerrainToGridPoint(Vec3 position) { return {CellIndexOf(position.x), CellIndexOf(position.z)}; }

GridPoint Ground::TerrainToGridPoint(Vec3 position, const Building& building) {
  // Puts the building's middle at the position: at index 10, a width of 3 covers cells 9 to 11,
  // and a width of 2 covers 9 and 10.
  return {CellIndexOf(position.x) - building.Width() / 2, CellIndexOf(position.z) - building.Height() / 2};
}

Vec3 Ground::ScreenToTerrainPoint(Vec2 screenPoint) {
  const Camera* camera = Camera::main(World::current());
  const auto hit = camera ? RaycastTerrain(camera->ray(screenPoint)) : std::nullopt;
  return hit ? hit->point : Vec3(0);
}

GridPoint Ground::ScreenToGridPointBuilding(Vec2 screenPoint, std::int32_t buildingId, Building::Rotate rotate) {
  const auto row = BuildingRows().GetBuildingData(buildingId);
  if (!row) return {};
  const auto [x, z] = ScreenToGridPoint(screenPoint);
  return {x - row->GetWidth(rotate) / 2, z - row->GetHeight(rotate) / 2};
}

const VillageGrid::Cell* Ground::GetCell(Vec2 screenPoint) const {
  const auto [x, z] = ScreenToGridPoint(screenPoint);
  return GetCell(x, z);
}

std::int32_t Ground::GetBuildAreaCount(GridPoint corner) const {
  constexpr std::int32_t LargestSide = 9;
  // The corner cell itself isn't checked, so the result is at least 1. Callers must test it with
  // IsBuild first, as GetLargeBuildPoint does.
  std::int32_t side = 1;
  while (side < LargestSide && IsBuildingBuild({corner.X, corner.Z, side + 1, side + 1})) ++side;
  return side;
}

Vec3 Ground::GetLargeBuildPoint(Random& random) const {
  std::vector<Footprint> largest;
  for (const GridPoint corner : AllCells()) {
    if (!IsBuild(corner.X, corner.Z)) continue;
    const std::int32_t side = GetBuildAreaCount(corner);
    // The list holds areas of one size only. Sides of 2, 3 and 3 leave the two areas of 3, and one
    // of them is drawn at random.
    if (!largest.empty() && side > largest.front().Width) largest.clear();
    if (largest.empty() || side == largest.front().Width) largest.push_back({corner.X, corner.Z, side, side});
  }
  if (largest.empty()) return Vec3(0);
  return GetBuildingCenterPosition(largest.begin()[random.range(std::int64_t{0}, std::ssize(largest))]);
}

std::optional<std::size_t> Ground::GetBuildIndexFromPositions(const std::vector<GridPoint>& positions,
                                                              std::int32_t size, Random& random) const {
  constexpr int MaxDraws = 50;
  std::optional<std::size_t> index;
  // Stops at the first drawn place that is free. If no draw succeeds, the last index is returned
  // anyway, so a result doesn't prove that the place is free. It is empty only if there are no
  // positions.
  for (int draw = 0; draw < MaxDraws && !positions.empty(); ++draw) {
    index = static_cast<std::size_t>(random.range(std::int64_t{0}, std::ssize(positions)));
    if (const auto [x, z] = ArrayToBuildingPoint(positions[*index]); IsBuild(x, z, size)) break;
  }
  return index;
}

}  // namespace talvora::Village
