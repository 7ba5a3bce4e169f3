/*
 * Decides which products a factory tab lists and in what order, and leaves the rules on levels and
 * materials to Actions.
 */
#include "client/ui/training/factory/FactoryProducts.hpp"

#include <algorithm>
#include <utility>

#include "client/actions/village/Factories.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"

namespace talvora {

bool FactoryProducts::IsLocked(const ItemRow& item, const BuildingState::Building& factory) {
  return !Actions::IsRecipeUnlocked(item, factory.Level);
}

bool FactoryProducts::HasMaterials(std::int32_t itemId) {
  return Actions::FindMissingMaterials(Actions::MaterialsToMake(itemId)).empty();
}

IdList FactoryProducts::GetListed(const BuildingState::Building& factory, ItemRow::Grade grade) {
  IdList listed;
  bool hasPreview = false;
  for (const std::int32_t id : ItemRows().GetProductItemIdList(factory.MasterDataBuilding()->ItemGroupId, grade)) {
    const Verdict level = Actions::HasPlayerLevel(ItemRows().GetItem(id)->RequiredPlayerLevel);
    // The exchange runs only for an item above the player's level, so the first such item passes
    // and later ones don't.
    if (level || !std::exchange(hasPreview, true)) listed.push_back(id);
  }
  // False sorts before true: unlocked 7 and 2 and locked 4 become 2, 7, 4.
  std::ranges::sort(listed, {},
                    [&](std::int32_t id) { return std::pair(IsLocked(*ItemRows().GetItem(id), factory), id); });
  return listed;
}

}  // namespace talvora
