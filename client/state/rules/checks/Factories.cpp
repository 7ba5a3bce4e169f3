/*
 * Decides whether a factory can start a job, finish one early or hand over its products. CanMake
 * matches the item with the factory and then combines the levels, a free slot and the materials
 * from MaterialsToMake. Finishing and collecting look at the factory's jobs instead and need room
 * for the product.
 */
#include "client/state/rules/checks/Factories.hpp"

#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/state/rules/PlayerView.hpp"
#include "client/state/rules/Production.hpp"
#include "client/state/rules/checks/Room.hpp"

namespace talvora::Actions {

Materials MaterialsToMake(std::int32_t itemId) {
  const auto item = ItemRows().GetItem(itemId);
  if (!item) return {};
  // The level of the factory's piggy multiplies the amounts of materials. Some factories have no piggy.
  const auto piggy = PiggyRows().GetPiggyByItemGroupId(item->GetGroupId());
  const auto worker =
      piggy ? PiggyRows().GetPiggyLevelup(piggy->LevelUpId, Acting().GetPiggyLevel(piggy->Id)) : nullptr;
  // Without a piggy, or without a row for its level, the amounts stay as they are in the item's
  // row. With a factor of 3, a quantity of 2 becomes 6.
  const std::int64_t factor = worker ? worker->GetMaterialValue() : 1;
  Materials materials;
  for (std::int32_t i = 0; i < item->GetManufactureRequiredItemsCount(); ++i)
    materials.push_back({item->GetManufactureRequiredItemId(i), item->GetManufactureRequiredItemQuantity(i) * factor});
  return materials;
}

Verdict IsRecipeUnlocked(const ItemRow& item, std::int32_t factoryLevel) {
  return AllOf({HasPlayerLevel(item.RequiredPlayerLevel),
                Check(factoryLevel >= item.GetBuildingLevel(), Reason::BuildingLevel, 0, item.GetBuildingLevel())});
}

Verdict CanMake(std::int32_t factoryId, std::int32_t itemId) {
  const auto item = ItemRows().GetItem(itemId);
  const auto factory = Acting().GetBuilding(factoryId);
  const auto row = factory ? BuildingRows().GetBuildingData(factory->BuildingId) : nullptr;
  // The item's group must be the one that this factory makes, so an item from another factory is
  // refused even if the player has unlocked it.
  if (!item || !row || !item->IsManufacturePossible() || row->ItemGroupId != item->GetGroupId())
    return {Reason::Unknown};
  const bool hasSlot = Acting().GetItemJobs(factoryId).FindEmptySlot(factory->SlotCount).has_value();
  // Missing materials are refused here, never replaced by gems.
  return AllOf({IsRecipeUnlocked(*item, factory->Level), Check(hasSlot, Reason::SlotsTaken),
                HasMaterials(MaterialsToMake(itemId), Missing::Refuse)});
}

Verdict CanFinishMaking(std::int32_t factoryId) {
  const auto jobs = Acting().GetItemJobs(factoryId);
  // The job at index 0 is the one to finish. Without it, there is nothing to pay for.
  const Proto_ItemMake* job = jobs.At(0);
  if (!job) return {Reason::WrongState};
  const bool isCharged = Acting().FinishingCostsGems(PlayerView::Work::Other);
  // If finishing is free, the price is 0, but the check for room still applies. It covers the
  // job's whole amount, unlike CanCollectItems, which asks for room for one.
  return AllOf({HasGoods(Currency::Gem, isCharged ? FinishPriceOf(*job, Acting().Now()) : 0),
                HasRoomForItem(job->ItemId, job->Amount)});
}

Verdict CanCollectItems(std::int32_t factoryId) {
  const std::int32_t itemId = Acting().GetFinishedItemId(factoryId);
  // An item id of 0 means that nothing is finished.
  return itemId == 0 ? Verdict{Reason::WrongState} : HasRoomForItem(itemId, 1);
}

}  // namespace talvora::Actions
