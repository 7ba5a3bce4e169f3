/*
 * Starts, finishes and collects the jobs in a factory's slots. Make turns a request into a job in
 * the making list. Products then reach the player either through CollectItems, which empties the
 * list of completed records, or through FinishMaking, which grants those of the current job
 * directly. Each action checks first and then changes the local state at once.
 */
#include "client/actions/village/Factories.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/protocol/messages/gameplay/Items.hpp"
#include "client/state/rules/PlayerView.hpp"
#include "client/state/village/InventoryState.hpp"

namespace talvora::Actions {
Verdict Make(const Building& factory, std::int32_t itemId) {
  if (const Verdict verdict = CanMake(factory, itemId); !verdict) return LogIfRefused(verdict);
  auto& items = Items();
  // If no kind of piggy makes such items, the factory makes one item at a time.
  const auto kind = PiggyRows().GetPiggyByItemGroupId(ItemRows().GetItem(itemId)->GetGroupId());
  // Without a matching kind, level 1 goes into the request and `worker` stays null, so the amount
  // is 1. Otherwise the player's level of that kind picks the row that gives the amount.
  const std::int32_t level = kind ? Acting().GetPiggyLevel(kind->Id) : 1;
  const auto worker = kind ? PiggyRows().GetPiggyLevelup(kind->LevelUpId, level) : nullptr;
  ItemMakeRequest request;
  request.SlotNo = static_cast<std::uint8_t>(items.GetEmptySlot(factory.UniqueId));
  request.BuildingUID = static_cast<std::uint16_t>(factory.UniqueId);
  request.PiggyLevel = static_cast<std::uint8_t>(level);
  request.ItemId = itemId;
  request.Amount = worker ? worker->GetCountValue() : 1;
  // Depends on SlotNo, which must be set first.
  request.StartTime = items.GetStartTime(factory.UniqueId, request.SlotNo);
  Report(request);
  // The job is stored from the request itself, so its slot, start time and amount match what was
  // reported.
  items.AddItemMake(request);
  SpendMaterials(MaterialsToMake(itemId));
  return {};
}

Verdict CanFinishMaking(const Building& factory) {
  const auto& jobs = Items().GetItemMakeList(factory.UniqueId);
  // Job 0 is the current one. If it ends exactly now, it has no time left and is refused.
  const bool hasTimeLeft = jobs.EndTimeOf(0, ItemMaking::GetMakingSeconds) > Timer::Now();
  return AllOf({Check(hasTimeLeft, Reason::WrongState), CanFinishMaking(GetOwnBuildingId(factory))});
}

ActionResult FinishMaking(const Building& factory) {
  if (const Verdict verdict = CanFinishMaking(factory); !verdict) return LogIfRefused(verdict);
  auto& items = Items();
  // A copy, so that the values stay the same while Complete changes the list.
  const Proto_ItemMake job = *items.GetItemMake(factory.UniqueId, 0);
  Gains gains;
  Grant(gains, {RewardType::Item, job.ItemId, job.Amount});
  Grant(gains, {RewardType::Exp, 0, ItemRows().GetItem(job.ItemId)->GetManufactureExp()});
  items.Complete(factory.UniqueId, items.GetCompletePrice(factory.UniqueId), Timer::Now(), job.StartTime, false);
  return gains;
}

ActionResult CollectItems(const Building& factory) {
  if (const Verdict verdict = CanCollectItems(factory); !verdict) return LogIfRefused(verdict);
  ItemCompleteRemoveRequest request;
  request.BuildingUID = static_cast<std::uint16_t>(factory.UniqueId);
  Report(request);

  auto& items = Items();
  Gains gains;
  for (const auto& record : items.GetItemCompleteList(factory.UniqueId)) {
    const std::int64_t taken = Grant(gains, {RewardType::Item, record->ItemId, record->Amount});
    // Nothing fitted, so later records have to wait too, which keeps the order.
    if (taken == 0) break;
    const auto item = ItemRows().GetItem(record->ItemId);
    Grant(gains, {RewardType::Exp, 0, item->GetManufactureExp()});
    Count(ActionTypes::ItemCount_GroupId, static_cast<std::int32_t>(item->GetGroupId()), taken);
    Count(ActionTypes::ItemCount_Grade, static_cast<std::int32_t>(item->GetGrade()), taken);
    // With 4 items and room for 1, the record keeps 3 and the loop ends. It stays in the list for
    // the next call.
    record->Amount -= static_cast<std::int32_t>(taken);
    if (record->Amount > 0) break;
    items.RemoveItemComplete(factory.UniqueId, record);
  }
  return gains;
}

}  // namespace talvora::Actions
