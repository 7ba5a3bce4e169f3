/*
 * Makes items in factories, brings them into the inventory and unloads carts. Make adds a job to
 * ItemMakeList; from there FinishItemJob moves the job at the front to ItemCompleteList once its
 * time is up, and CollectItems moves it on into the inventory. FinishMaking takes a shortcut from
 * the running job straight to the inventory. These handlers work on a queue built from one
 * factory's jobs, which has to be stored again after a change. Later steps rely on the Require
 * checks, for example when they dereference a slot or job without a test.
 */
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/protocol/messages/gameplay/Items.hpp"
#include "client/state/rules/Production.hpp"
#include "client/state/rules/checks/Carts.hpp"
#include "client/state/rules/checks/Factories.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/player/Jobs.hpp"
#include "peers/player/PlayerHandlers.hpp"
#include "peers/player/Require.hpp"

namespace talvora {
namespace {

using ActionTypes = ActingPlayer::ActionTypes;
using LoadedType = ActingPlayer::LoadedType;
using ItemQueue = JobQueue<Proto_ItemMake>;

// Callers dereference the result without a test, so a missing row has to end the request here.
RowPtr<ItemRow> ItemOf(std::int32_t itemId) { return RequireRow(ItemRows().GetItem(itemId), "no such item"); }

// The jobs of all factories share one list. JobsOf and StoreJobs must use this same filter, so
// that storing one factory's queue leaves the other factories' jobs alone.
auto IsJobOfFactory(std::int32_t factory) {
  return [factory](const auto& job) { return job.BuildingUID == factory; };
}

// The queue is separate from the player's record. Changes to it are lost unless StoreJobs follows.
ItemQueue JobsOf(const ActingPlayer& player, std::int32_t factory) {
  return MakeQueue(player.Record.ItemMaking.ItemMakeList, IsJobOfFactory(factory));
}

void StoreJobs(ActingPlayer& player, std::int32_t factory, const ItemQueue& queue) {
  StoreQueue(player.Record.ItemMaking.ItemMakeList, queue, IsJobOfFactory(factory));
}

// Returns null if no piggy belongs to the item's group, so callers must test the result.
RowPtr<PiggyTables::PiggyLevelup> GetWorkerLevelRow(const ItemRow& item, std::int32_t level) {
  const auto piggy = PiggyRows().GetPiggyByItemGroupId(item.GetGroupId());
  return piggy ? PiggyRows().GetPiggyLevelup(piggy->LevelUpId, level) : nullptr;
}

// SecondsFor accepts both item jobs and bird batches. The lambda settles which one is meant and
// can be passed to the queue's methods.
constexpr auto MakingSeconds = [](const Proto_ItemMake& job) { return SecondsFor(job); };

void Make(ActingPlayer& player, const ItemMakeRequest& request, ItemMakeResponse& answer) {
  Require(Actions::CanMake(request.BuildingUID, request.ItemId));
  const auto item = ItemOf(request.ItemId);
  const Proto_Building& factory = player.Building(request.BuildingUID);
  ItemQueue queue = JobsOf(player, factory.UID);
  // The slot is dereferenced below without a test, so CanMake must have ensured that one of the
  // factory's SlotCount slots is free.
  const auto slot = queue.FindEmptySlot(factory.SlotCount);

  // An item whose group has no piggy is made at level 1, and without a level row the job yields a
  // single item.
  const auto piggy = PiggyRows().GetPiggyByItemGroupId(item->GetGroupId());
  Proto_ItemMake job;
  job.SlotNo = static_cast<std::uint8_t>(*slot);
  job.BuildingUID = factory.UID;
  job.PiggyLevel = static_cast<std::uint8_t>(piggy ? player.Piggy(piggy->Id).Level : 1);
  job.ItemId = request.ItemId;
  const auto worker = GetWorkerLevelRow(*item, job.PiggyLevel);
  job.Amount = worker ? worker->GetCountValue() : 1;
  // Only a job in slot 0 can start right away, so only there does the start time from the request
  // matter. Jobs in later slots are planned from the session's own time.
  const std::int64_t now = *slot == 0 ? player.ResolveActionTime(request.StartTime) : player.Session.Now;
  job.StartTime = static_cast<std::int32_t>(queue.StartTimeFor(*slot, now, MakingSeconds));

  // Spending comes before storing: if it throws, the new job doesn't reach the player's record.
  player.SpendMaterials(Actions::MaterialsToMake(request.ItemId), 0);
  queue.Set(job);
  StoreJobs(player, factory.UID, queue);
  answer.ItemMake = job;
}

// Callers pass the amount that the player receives, which in CollectItems can be less than the
// amount that was made.
void CountByGroupAndGrade(ActingPlayer& player, const ItemRow& item, std::int64_t amount) {
  player.Count(ActionTypes::ItemCount_GroupId, static_cast<std::int32_t>(item.GetGroupId()), amount);
  player.Count(ActionTypes::ItemCount_Grade, static_cast<std::int32_t>(item.GetGrade()), amount);
}

// Slot 0 holds the running job. The reference points into the queue, so it must not be used after
// the queue changes.
const Proto_ItemMake& RequireRunningJob(const ItemQueue& queue) {
  if (const Proto_ItemMake* job = queue.At(0)) return *job;
  throw Refusal(NetworkResultCode::MISSING_OBJECT, "the building isn't making anything");
}

// Completes the running job early. The items skip ItemCompleteList, so the counting and the
// experience that otherwise wait for CollectItems happen here.
void FinishMaking(ActingPlayer& player, const ItemMakeCompleteGemRequest& request,
                  ItemMakeCompleteGemResponse& answer) {
  const std::int64_t now = player.ResolveActionTime(request.CompleteTime);
  Require(Actions::CanFinishMaking(request.BuildingUID));
  ItemQueue queue = JobsOf(player, request.BuildingUID);
  // This must be a copy, because FinishEarly changes the queue while the price, the counters and
  // the answer still need the job.
  const Proto_ItemMake job = *queue.At(0);
  const auto item = ItemOf(job.ItemId);
  if (request.Gem > 0 || player.FinishingCostsGems()) player.Pay(Currency::Gem, FinishPriceOf(job, now));
  queue.FinishEarly(now, MakingSeconds);
  StoreJobs(player, request.BuildingUID, queue);

  player.Count(ActionTypes::ITEM_ACQUIRED, job.ItemId, job.Amount);
  player.Count(ActionTypes::CRAFT, job.ItemId, job.Amount);
  CountByGroupAndGrade(player, *item, job.Amount);
  player.AddItem(job.ItemId, job.Amount);
  player.IncreaseGoods(Currency::Exp, item->GetManufactureExp());
  answer.ItemMake = job;
  answer.Gem = player.Record.User.Gem;
}

// Only moves the job at the front to ItemCompleteList. The player gets no items, counts or
// experience until CollectItems.
void FinishItemJob(ActingPlayer& player, const ItemCompleteAddRequest& request, ItemCompleteAddResponse& answer) {
  ItemQueue queue = JobsOf(player, request.BuildingUID);
  RequireRunningJob(queue);
  // This test comes before the first change, so a request that is too early leaves the jobs as
  // they were.
  if (!queue.IsDone(player.ResolveActionTime(request.CompleteTime), MakingSeconds)) {
    throw Refusal(NetworkResultCode::NOT_COMPLETE_YET);
  }
  const Proto_ItemMake job = *queue.Finish();
  StoreJobs(player, request.BuildingUID, queue);
  Proto_ItemComplete& record = player.Record.ItemMaking.ItemCompleteList.emplace_back();
  record.SlotNo = job.SlotNo;
  record.BuildingUID = job.BuildingUID;
  record.ItemId = job.ItemId;
  record.Amount = job.Amount;
  answer.ItemComplete = record;
}

// Collects the items in order until the inventory is full.
void CollectItems(ActingPlayer& player, const ItemCompleteRemoveRequest& request, ItemCompleteRemoveResponse& answer) {
  Require(Actions::CanCollectItems(request.BuildingUID));
  auto& records = player.Record.ItemMaking.ItemCompleteList;
  for (Proto_ItemComplete& record : records) {
    if (record.BuildingUID != request.BuildingUID) continue;
    // AddItem returns how many items fit. With 5 items and room for 3, the answer lists 3, the
    // record keeps 2 and the loop stops there.
    const auto taken = static_cast<std::int32_t>(player.AddItem(record.ItemId, record.Amount));
    if (taken > 0) {
      const auto item = ItemOf(record.ItemId);
      CountByGroupAndGrade(player, *item, taken);
      player.IncreaseGoods(Currency::Exp, item->GetManufactureExp());
      answer.ItemCompletes.push_back(record);
      answer.ItemCompletes.back().Amount = taken;
    }
    record.Amount -= taken;
    if (record.Amount > 0) break;
  }
  // Erasing waits until the loop is over, because removing records inside it would invalidate its
  // iterators.
  std::erase_if(records, [](const Proto_ItemComplete& record) { return record.Amount == 0; });
}

// Leaves items in the cart if there is no room for them.
void Unload(ActingPlayer& player, const MoveItemToStorageRequest& request, MoveItemToStorageResponse&) {
  const std::int32_t cart = player.RequireIdleCart(request.Cart_Gid).CartId;
  for (const Proto_MoveItem& entry : request.loadeds) {
    const LoadedType type{entry.Type};
    Require(Actions::CanUnload(cart, type, entry.Master_LoadedId));
    const std::int32_t id = entry.Master_LoadedId;
    const std::int64_t loaded = player.GetLoaded(cart, type, id);
    // The requested amount can't exceed the load or be negative: with 4 loaded, a request for 10
    // gives 4 and one for -1 gives 0. The clamp needs a load of at least 0.
    const std::int64_t wanted = std::clamp<std::int64_t>(entry.Amount, 0, loaded);
    const std::int64_t taken = type == LoadedType::Item ? player.AddItem(id, wanted) : player.AddPiggy(id, wanted);
    // Only what found room leaves the cart. With 8 loaded, 5 wanted and room for 3, the cart keeps
    // 5.
    player.SetLoaded(cart, type, id, loaded - taken);
  }
}

}  // namespace

// The request type selects the handler, so a new request needs its own line here.
void AddItemHandlers(PlayerHandlers& handlers) {
  handlers.On<ItemMakeRequest>(Make);
  handlers.On<ItemMakeCompleteGemRequest>(FinishMaking);
  handlers.On<ItemCompleteAddRequest>(FinishItemJob);
  handlers.On<ItemCompleteRemoveRequest>(CollectItems);
  handlers.On<MoveItemToStorageRequest>(Unload);
}

}  // namespace talvora
