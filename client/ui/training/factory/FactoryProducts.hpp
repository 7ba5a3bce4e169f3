#pragma once

#include "client/masterdata/tables/ItemTables.hpp"
#include "client/state/village/BuildingState.hpp"

namespace talvora {

namespace FactoryProducts {

// The factory's level or the player's is too low for it.
bool IsLocked(const ItemRow& item, const BuildingState::Building& factory);
bool HasMaterials(std::int32_t itemId);
// What a tab lists, by id and the locked ones last. Of those that wait for the player's level there is only the first.
IdList Listed(const BuildingState::Building& factory, ItemRow::Grade grade);

}  // namespace FactoryProducts

}  // namespace talvora
