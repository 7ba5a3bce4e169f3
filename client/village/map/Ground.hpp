#pragma once

#include <optional>
#include <vector>

#include "client/state/rules/VillageGrid.hpp"
#include "client/state/village/BuildingState.hpp"
#include "engine/base/Math.hpp"

namespace talvora::Village {

// The grid as it lies in the scene: its cells' heights, and the ways between screen, world and cells. VillageGrid has
// the marks and the tests.
class Ground : public VillageGrid {
 public:
  using Building = BuildingState::Building;
  static constexpr std::int32_t CellSize = 5;
  static constexpr float CellHeightUp = 0.5f;  // what stands on a cell is so far above the terrain

  explicit Ground(const MyVillageRow& layout);
  void InitMapHeight();  // by rays onto the scene's terrain
  void ClearMarks();     // empty, and under all its bushes

  using VillageGrid::IsBuildingBuild;
  using VillageGrid::MarkBuilding;
  bool IsBuildingBuild(const Building& building) const { return IsBuildingBuild(building.Cells()); }
  void MarkBuilding(const Building& building);
  void RemoveBuilding(const Building& building) { ClearGridBuilding(building.Cells()); }
  void ChangeBuildingUniqueId(std::int32_t uniqueId, std::int32_t changeId);
  std::int32_t GetCellBuildingId(std::int32_t x, std::int32_t z) const;  // 0 outside

  // Column and row in the layout. A point outside gives the nearest cell's.
  GridPoint BuildingToArrayPoint(GridPoint point) const;
  GridPoint ArrayToBuildingPoint(GridPoint arrayPoint) const;
  GridPoint GetNearCell(GridPoint point) const { return ArrayToBuildingPoint(BuildingToArrayPoint(point)); }

  // These take the nearest cell for one that lies outside.
  Vec3 GetCellPosition(GridPoint point) const;
  float GetCellHeight(std::int32_t x, std::int32_t z) const { return GetCellPosition({x, z}).y; }
  float GetTerrainHeight(const Footprint& cells) const;  // of the highest; -1000 for none
  Vec3 GetBuildingCenterPosition(const Footprint& cells) const;

  static GridPoint TerrainToGridPoint(Vec3 position);
  // The corner at which a building's middle lies at that place.
  static GridPoint TerrainToGridPoint(Vec3 position, const Building& building);
  // All give the origin where the screen shows no terrain.
  static Vec3 ScreenToTerrainPoint(Vec2 screenPoint);
  static GridPoint ScreenToGridPoint(Vec2 screenPoint) { return TerrainToGridPoint(ScreenToTerrainPoint(screenPoint)); }
  static GridPoint ScreenToGridPointBuilding(Vec2 screenPoint, std::int32_t buildingId, Building::Rotate rotate);
  using VillageGrid::GetCell;
  const Cell* GetCell(Vec2 screenPoint) const;

  // The side of the largest free square that has its lowest corner there, from 1 to 9.
  std::int32_t GetBuildAreaCount(GridPoint corner) const;
  // The middle of one of the largest free squares; the origin where no cell is free.
  Vec3 GetLargeBuildPoint(Random& random) const;
  // One of the points around which `size` cells are free, if fifty draws find one; else the last one drawn.
  std::optional<std::size_t> GetBuildIndexFromPositions(const std::vector<GridPoint>& positions, std::int32_t size,
                                                        Random& random) const;

 private:
  std::vector<GridPoint> AllCells() const;  // row by row

  VillageGrid untouched_;
  GridPoint start_;
  std::int32_t columns_ = 0, rows_ = 0;
  std::vector<float> heights_;
};

}  // namespace talvora::Village
