#pragma once

#include <optional>
#include <vector>

#include "client/state/rules/VillageGrid.hpp"
#include "client/state/village/BuildingState.hpp"
#include "engine/base/Math.hpp"

namespace talvora::Village {

// The village's building grid in the scene: stores the height of each cell, and converts between screen, world and grid
// positions. The base class stores what is built on the cells.
class Ground : public VillageGrid {
 public:
  using Building = BuildingState::Building;
  static constexpr std::int32_t CellSize = 5;
  static constexpr float CellHeightUp = 0.5f;  // height of buildings above the terrain

  explicit Ground(const MyVillageRow& layout);
  void InitMapHeight();  // measures the scene's terrain with rays
  void ResetCells();     // removes all buildings, and restores all bushes

  using VillageGrid::IsBuildingBuild;
  using VillageGrid::MarkBuilding;
  bool IsBuildingBuild(const Building& building) const { return IsBuildingBuild(building.GetFootprint()); }
  void MarkBuilding(const Building& building);
  void RemoveBuilding(const Building& building) { ClearGridBuilding(building.GetFootprint()); }
  void ChangeBuildingUniqueId(std::int32_t uniqueId, std::int32_t changeId);
  std::int32_t GetCellBuildingId(std::int32_t x, std::int32_t z) const;  // 0 outside the grid

  // Convert a cell's x and z to its column and row, and back. Row 0 has the highest z. For a point outside the grid,
  // BuildingToArrayPoint returns the nearest cell.
  GridPoint BuildingToArrayPoint(GridPoint point) const;
  GridPoint ArrayToBuildingPoint(GridPoint arrayPoint) const;
  GridPoint GetNearCell(GridPoint point) const { return ArrayToBuildingPoint(BuildingToArrayPoint(point)); }

  // For points outside the grid, these return the values of the nearest cell.
  Vec3 GetCellPosition(GridPoint point) const;
  float GetCellHeight(std::int32_t x, std::int32_t z) const { return GetCellPosition({x, z}).y; }
  float GetTerrainHeight(const Footprint& cells) const;  // height of the highest cell; -1000 if there are no cells
  Vec3 GetBuildingCenterPosition(const Footprint& cells) const;

  static GridPoint TerrainToGridPoint(Vec3 position);
  // Returns the building's cell with the lowest x and z if the building's centre is at `position`.
  static GridPoint TerrainToGridPoint(Vec3 position, const Building& building);
  // These return the origin if there is no terrain at that point of the screen.
  static Vec3 ScreenToTerrainPoint(Vec2 screenPoint);
  static GridPoint ScreenToGridPoint(Vec2 screenPoint) { return TerrainToGridPoint(ScreenToTerrainPoint(screenPoint)); }
  static GridPoint ScreenToGridPointBuilding(Vec2 screenPoint, std::int32_t buildingId, Building::Rotate rotate);
  using VillageGrid::GetCell;
  const Cell* GetCell(Vec2 screenPoint) const;

  // Returns the side length, from 1 to 9 cells, of the largest free square that extends from `corner` towards +x and
  // +z. `corner` must be free.
  std::int32_t GetBuildAreaCount(GridPoint corner) const;
  // Returns the centre of one of the largest free squares, or the origin if no cell is free.
  Vec3 GetLargeBuildPoint(Random& random) const;
  // Returns the index of a random position that has at least `size` free cells on every side. Gives up after fifty
  // attempts, and returns the last position tried.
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
