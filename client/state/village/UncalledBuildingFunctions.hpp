// Shortcuts to BuildingState. Only tests call them.
#pragma once

#include <algorithm>

#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/BuildingState.hpp"

namespace talvora {

// True if the player has stored a building of this kind, or can pay for another one.
inline bool CanPurchase(const BuildingState::Building& building) {
  if (Buildings().GetBuildingInventoryCount(building.BuildingId) > 0) return true;
  const auto& row = building.MasterDataBuilding();
  const std::int32_t next = building.BuildIndex + 1;
  return row && Self().CheckGoods(row->GetPriceType(next), row->GetPrice(next));
}
inline std::int32_t GetBuildingCompleteCount(const BuildingState& buildings, std::int32_t buildingId) {
  return buildings.GetBuildingCount(buildingId);
}
inline std::int32_t GetMaxBuildingLevel(const BuildingState& buildings, BuildingRow::FactoryIdType buildingId) {
  return buildings.GetMaxBuildingLevelByID(static_cast<std::int32_t>(buildingId));
}
// Returns 1 if there is no such building.
inline std::int32_t GetUniqueBuildingDataLevel(const BuildingState& buildings, BuildingType type,
                                               ItemGroupKind groupId = ItemGroupKind::None,
                                               bool useMyVillageBuildingData = false) {
  const auto* building = buildings.GetUniqueBuildingData(type, groupId, useMyVillageBuildingData);
  return building ? building->Level : 1;
}
// Counts idle and stored buildings, but not busy ones.
inline std::int32_t GetBuildingCountInventoryType(const BuildingState& buildings,
                                                  BuildingRow::InventoryType inventoryType) {
  using enum BuildingState::Building::State;
  return static_cast<std::int32_t>(std::ranges::count_if(buildings.GetOwnBuildings(), [&](const auto& building) {
    const auto& row = building->MasterDataBuilding();
    return row && row->Inventory == inventoryType && (building->Status == Normal || building->Status == Inventory);
  }));
}

}  // namespace talvora
