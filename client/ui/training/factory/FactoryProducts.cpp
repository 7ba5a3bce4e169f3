#include "client/ui/training/factory/FactoryProducts.hpp"

#include <algorithm>
#include <utility>

#include "client/actions/village/Factories.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/state/player/PlayerState.hpp"

namespace talvora {
namespace {

bool WaitsForPlayerLevel(const ItemRow& item) { return item.RequiredPlayerLevel > Self().Level(); }

}  // namespace

bool FactoryProducts::IsLocked(const ItemRow& item, const BuildingState::Building& factory) {
  return factory.Level < item.GetBuildingLevel() || WaitsForPlayerLevel(item);
}

bool FactoryProducts::HasMaterials(std::int32_t itemId) {
  return Actions::MissingOf(Actions::MaterialsToMake(itemId)).empty();
}

IdList FactoryProducts::Listed(const BuildingState::Building& factory, ItemRow::Grade grade) {
  IdList listed;
  bool hasPreview = false;
  for (const std::int32_t id : ItemRows().GetProductItemIdList(factory.MasterDataBuilding()->ItemGroupId, grade)) {
    if (!WaitsForPlayerLevel(*ItemRows().GetItem(id)) || !std::exchange(hasPreview, true)) listed.push_back(id);
  }
  std::ranges::sort(listed, {},
                    [&](std::int32_t id) { return std::pair(IsLocked(*ItemRows().GetItem(id), factory), id); });
  return listed;
}

}  // namespace talvora
