/*
 * Runs a queue of production jobs for each factory building. SetItemMake puts jobs in,
 * UpdateItemMaking looks for queues whose running job is due, and Complete takes that job out,
 * reports it and hands over the products. A job that ran its full time leaves a record to be
 * collected at the building, while one finished with gems can go straight to the inventory. Adding
 * or finishing a job also refreshes the process count of the building.
 */
#include "client/state/village/ItemMaking.hpp"

#include <algorithm>

#include "client/masterdata/tables/ItemTables.hpp"
#include "client/protocol/messages/gameplay/Items.hpp"
#include "client/state/Ask.hpp"
#include "client/state/GameState.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/rules/PlayerView.hpp"
#include "client/state/rules/Production.hpp"
#include "client/state/rules/checks/Factories.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/InventoryState.hpp"

namespace talvora {
namespace {

using ActionTypes = GameEventSystem::ActionTypes;

// Complete calls this only for jobs finished with gems, not when it stores a record for
// collection. The counts by item id are raised even if the item has no master data row; those by
// group and grade need the row.
void CountMadeItems(std::int32_t itemId, std::int32_t amount) {
  History().IncreaseActionCount(ActionTypes::ITEM_ACQUIRED, itemId, amount);
  History().IncreaseActionCount(ActionTypes::CRAFT, itemId, amount);
  const auto item = ItemRows().GetItem(itemId);
  if (!item) return;
  History().IncreaseActionCount(ActionTypes::ItemCount_GroupId, static_cast<std::int32_t>(item->GetGroupId()), amount);
  History().IncreaseActionCount(ActionTypes::ItemCount_Grade, static_cast<std::int32_t>(item->GetGrade()), amount);
}

// Asked both for the request and for the deduction, so that the gems reported and the gems taken
// agree.
bool FinishingCostsGems() { return Acting().FinishingCostsGems(PlayerView::Work::Other); }

}  // namespace

std::int64_t ItemMaking::GetMakingSeconds(const Proto_ItemMake& job) { return SecondsFor(job); }

void ItemMaking::SetItemMake(const Proto_ItemMake& job) {
  if (job.ItemId == 0) return;  // an empty slot
  queues_[job.BuildingUID].Set(job);
  // Must come after the job is in the queue, because the count is read from there.
  UpdateProcessCount(job.BuildingUID);
}

void ItemMaking::SetItemComplete(const Proto_ItemComplete& record) {
  // The records are shared, so although GetItemCompleteList returns a copy of the list, a changed
  // Amount is seen here too.
  completed_[record.BuildingUID].push_back(std::make_shared<Proto_ItemComplete>(record));
}

const ItemMaking::Queue& ItemMaking::GetItemMakeList(std::int32_t buildingUniqueId) const {
  // Lets the method return a reference for a building without a queue, and without adding an entry
  // to the map.
  static const Queue none;
  const auto queue = queues_.find(buildingUniqueId);
  return queue == queues_.end() ? none : queue->second;
}

std::vector<ItemMaking::CompleteRecord> ItemMaking::GetItemCompleteList(std::int32_t buildingUniqueId) const {
  const auto records = completed_.find(buildingUniqueId);
  return records == completed_.end() ? std::vector<CompleteRecord>() : records->second;
}

void ItemMaking::RemoveItemComplete(std::int32_t buildingUniqueId, const CompleteRecord& record) {
  // Compares pointers, not contents. Pass a record that came from GetItemCompleteList; a copy with
  // equal fields removes nothing.
  std::erase(completed_[buildingUniqueId], record);
}

std::int32_t ItemMaking::GetEmptySlot(std::int32_t buildingUniqueId) const {
  // A building that has never had a job gets slot 0 without a look at its slot count.
  if (!queues_.contains(buildingUniqueId)) return 0;
  const auto building = Buildings().GetOwnBuilding(buildingUniqueId);
  return GetItemMakeList(buildingUniqueId).FindEmptySlot(building ? building->SlotCount : 0).value_or(-1);
}

std::int32_t ItemMaking::GetCompletePrice(std::int32_t buildingUniqueId) const {
  const Proto_ItemMake* job = GetItemMake(buildingUniqueId, 0);
  return job ? FinishPriceOf(*job, Timer::Now()) : 0;
}

std::int32_t ItemMaking::GetStartTime(std::int32_t buildingUniqueId, std::int32_t slot) const {
  return static_cast<std::int32_t>(
      GetItemMakeList(buildingUniqueId).StartTimeFor(slot, Timer::Now(), GetMakingSeconds));
}

void ItemMaking::AddItemMake(const ItemMakeRequest& request) {
  Proto_ItemMake job;
  job.SlotNo = request.SlotNo;
  job.BuildingUID = request.BuildingUID;
  job.PiggyLevel = request.PiggyLevel;
  job.ItemId = request.ItemId;
  job.Amount = request.Amount;
  job.StartTime = request.StartTime;
  SetItemMake(job);
}

void ItemMaking::Complete(std::int32_t buildingUniqueId, std::int32_t gem, std::int32_t makeTime,
                          std::int32_t startTime, bool addItem) {
  const auto queue = queues_.find(buildingUniqueId);
  if (queue == queues_.end()) return;
  // Either way the job leaves the queue here. Without a job the method ends before anything is
  // reported, paid or called back.
  const auto job = gem == 0 ? queue->second.Finish() : queue->second.FinishEarly(makeTime, GetMakingSeconds);
  if (!job) return;
  RequestItemMakeComplete(buildingUniqueId, gem, makeTime, startTime);
  // The queue has already shrunk, so the building gets the new count before any callback runs.
  UpdateProcessCount(buildingUniqueId);

  if (gem != 0) {
    CountMadeItems(job->ItemId, job->Amount);
    // The capacity check is on, so only as many products are added as the storage has room for.
    if (addItem) Items().AddProductItem(job->ItemId, job->Amount, true);
    if (FinishingCostsGems()) Self().DecreaseGoods(Currency::Gem, gem);
  } else {
    Proto_ItemComplete record;
    record.SlotNo = job->SlotNo;
    record.BuildingUID = job->BuildingUID;
    record.ItemId = job->ItemId;
    record.Amount = job->Amount;
    SetItemComplete(record);
    const auto callback = completeCallbacks_.find(buildingUniqueId);
    // The building's callback runs only in the player's own village, but the record is stored in
    // any case.
    if (callback != completeCallbacks_.end() && Game().IsMyVillage()) callback->second(job->Amount, job->ItemId);
  }
  // The callback is cleared before it is called, so it can register a new one for the next job
  // without losing it.
  std::exchange(manufactureCompleteCallback_, {})(gem == 0 ? DoneByTime : DoneByGems);
  completeUpdateCallback_();
}

void ItemMaking::RequestItemMakeComplete(std::int32_t buildingUniqueId, std::int32_t gem, std::int32_t makeTime,
                                         std::int32_t startTime) const {
  // Fills in the fields that both request types share, then sends the request.
  const auto report = [&](auto request) {
    request.BuildingUID = static_cast<std::uint16_t>(buildingUniqueId);
    request.CompleteTime = makeTime;
    request.StartTime = startTime;
    Report(request);
  };
  if (gem == 0) return report(ItemCompleteAddRequest());
  ItemMakeCompleteGemRequest request;
  // When finishing is free, the gem request is still the one sent, but with a price of 0.
  request.Gem = FinishingCostsGems() ? gem : 0;
  report(request);
}

void ItemMaking::AddSlotProgressCallback(std::int32_t buildingUniqueId, Action<std::int32_t, std::int32_t> callback) {
  completeCallbacks_[buildingUniqueId] = std::move(callback);
}

std::int32_t ItemMaking::GetLastMakeItemCompleteTime() const {
  std::int64_t last = 0;
  for (const auto& [building, queue] : queues_)
    for (std::int32_t slot = 0; queue.At(slot); ++slot)
      last = std::max(last, queue.EndTimeOf(slot, GetMakingSeconds) - Timer::Now());
  return static_cast<std::int32_t>(last);
}

bool ItemMaking::IsManufacturePossible(std::int32_t itemId) const {
  const auto item = ItemRows().GetItem(itemId);
  return item && item->IsManufacturePossible() &&
         Actions::HasMaterials(Actions::MaterialsToMake(itemId), Actions::Missing::Refuse);
}

void ItemMaking::UpdateItemMaking() {
  // At home, the host must also allow a job to finish. Elsewhere the time alone decides.
  const bool isAtHome = Game().IsMyVillage() && Game().IsVillage;
  std::vector<std::int32_t> due;  // a callback may change the queues
  for (const auto& [building, queue] : queues_)
    if (queue.IsDone(Timer::Now(), GetMakingSeconds) && (!isAtHome || Game().Host().CanFinishJob(building)))
      due.push_back(building);
  // Looks the job up again, since a callback from an earlier building may have removed it. Each
  // building finishes at most one job per call, so further overdue jobs wait for the next updates.
  for (const std::int32_t building : due)
    if (const Proto_ItemMake* job = GetItemMake(building, 0))
      Complete(building, 0, static_cast<std::int32_t>(Timer::Now()), job->StartTime, true);
}

void ItemMaking::UpdateProcessCount(std::int32_t buildingUniqueId) const {
  // Does nothing for a building that the player doesn't own.
  if (const auto building = Buildings().GetOwnBuilding(buildingUniqueId))
    building->SetProcessCount(GetItemMakeList(buildingUniqueId).Count());
}

}  // namespace talvora
