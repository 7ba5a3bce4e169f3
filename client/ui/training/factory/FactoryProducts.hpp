#pragma once

#include "client/masterdata/tables/ItemTables.hpp"
#include "client/state/village/BuildingState.hpp"

namespace talvora {

namespace FactoryProducts {

// True if the level of the factory or of the player is too low to make the item.
bool IsLocked(const ItemRow& item, const BuildingState::Building& factory);
bool HasMaterials(std::int32_t itemId);
// Returns the items that a tab shows, sorted by id, with locked ones last. Of the items that require a higher player
// level, only the first is included, as a preview.
IdList GetListed(const BuildingState::Building& factory, ItemRow::Grade grade);

}  // namespace FactoryProducts

}  // namespace talvora
