/*
 * Orders birds, collects them, raises their levels and skills and assigns them to carts as
 * drivers. OrderBirds puts a paid batch into UnitMakeList, FinishBirdBatch moves the finished
 * batch to UnitCompleteList, and CollectBirds hands over as many birds as fit. FinishOrder skips
 * the second list and delivers the running batch at once. The player has a single queue of
 * batches, which is read with BatchesOf and must be written back with StoreBatches after a change.
 */
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/protocol/messages/gameplay/Units.hpp"
#include "client/state/rules/Production.hpp"
#include "client/state/rules/checks/Birds.hpp"
#include "client/state/rules/checks/Carts.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/player/Jobs.hpp"
#include "peers/player/PlayerHandlers.hpp"
#include "peers/player/Require.hpp"

namespace talvora {
namespace {

using ActionTypes = ActingPlayer::ActionTypes;
using BirdQueue = JobQueue<Proto_UnitMake>;

// Accepts every batch, because they all belong to the same queue. Items need a real filter here,
// since each factory has its own queue.
constexpr auto All = [](const Proto_UnitMake&) { return true; };

// Ends the request if there is no row for this level, so callers can use the result without a
// test.
RowPtr<UnitTables::UnitUpgrade> GetBirdLevelRow(std::int32_t unitId, std::int32_t level) {
  return RequireRow(UnitRows().GetUnitUpgrade(unitId, static_cast<std::uint32_t>(level)), "no such bird");
}

// Changes to the returned queue reach the player's record only through StoreBatches.
BirdQueue BatchesOf(const ActingPlayer& player) { return MakeQueue(player.Record.UnitMaking.UnitMakeList, All); }
void StoreBatches(ActingPlayer& player, const BirdQueue& queue) {
  StoreQueue(player.Record.UnitMaking.UnitMakeList, queue, All);
}

// Gives the queue the duration of a batch, which it needs to plan start times and to tell whether
// the batch is done.
constexpr auto SummonSeconds = [](const Proto_UnitMake& batch) { return SecondsFor(batch); };

// Slot 0 holds the running batch. An empty queue is refused here, before FinishBirdBatch takes the
// first batch out.
const Proto_UnitMake& RequireRunningBatch(const BirdQueue& queue) {
  if (const Proto_UnitMake* batch = queue.At(0)) return *batch;
  throw Refusal(NetworkResultCode::MISSING_OBJECT, "no birds are on order");
}

void OrderBirds(ActingPlayer& player, const UnitMakeAddRequest& request, UnitMakeAddResponse& answer) {
  const std::int32_t unitId = request.UnitMake.UnitId;
  Require(Actions::CanOrderBirds(unitId));
  BirdQueue queue = BatchesOf(player);
  // The slot is used below without a test, so CanOrderBirds must have ensured that there is a free
  // one.
  const auto slot = queue.FindEmptySlot(BirdQueue::Slots);

  Proto_UnitMake batch;
  batch.SlotNo = static_cast<std::uint8_t>(*slot);
  batch.UnitId = unitId;
  // The level is fixed when the order is placed. Leveling up the bird afterwards doesn't change
  // the amount or the price of this batch.
  batch.UnitLevel = player.Unit(unitId).Level;
  const auto row = GetBirdLevelRow(unitId, batch.UnitLevel);
  batch.Amount = row->GetUnitMakingCount();
  // Only a batch in slot 0 uses the start time from the request. Batches further back are planned
  // from the session's time.
  const std::int64_t now = *slot == 0 ? player.ResolveActionTime(request.UnitMake.StartTime) : player.Session.Now;
  batch.StartTime = static_cast<std::int32_t>(queue.StartTimeFor(*slot, now, SummonSeconds));
  // The price is per bird. The multiplication uses 64 bits, since for example 100,000 gold times
  // 30,000 birds would exceed the 32-bit limit of 2,147,483,647. Paying comes before storing, so a
  // payment that throws leaves no batch in the record.
  player.Pay(Currency::Gold, std::int64_t{row->GetProducePrice()} * batch.Amount);
  queue.Set(batch);
  StoreBatches(player, queue);
  answer.UnitMake = batch;
  answer.Gold = player.Record.User.Gold;
}

// Called when birds reach the player, not when they are ordered. The total over all kinds uses -1
// in place of a unit id.
void CountNewBirds(ActingPlayer& player, std::int32_t unitId, std::int64_t amount) {
  player.Count(ActionTypes::BirdCount_UnitId, unitId, amount);
  player.Count(ActionTypes::BirdCount_All, -1, amount);
}

// Delivers the running batch early, without an entry in UnitCompleteList, so the birds are counted
// here and not in CollectBirds.
void FinishOrder(ActingPlayer& player, const UnitMakeCompleteGemRequest& request, UnitMakeCompleteGemResponse& answer) {
  const std::int64_t now = player.ResolveActionTime(request.CompleteTime);
  Require(Actions::CanFinishOrder());
  BirdQueue queue = BatchesOf(player);
  // Copied, because FinishEarly changes the queue and the batch is still needed for the counters
  // and the answer.
  const Proto_UnitMake batch = *queue.At(0);
  if (request.Gem > 0 || player.FinishingCostsGems()) player.Pay(Currency::Gem, FinishPriceOf(batch, now));
  player.AddUnit(batch.UnitId, batch.Amount);
  queue.FinishEarly(now, SummonSeconds);
  StoreBatches(player, queue);
  CountNewBirds(player, batch.UnitId, batch.Amount);
  answer.UnitMake = batch;
  answer.Gem = player.Record.User.Gem;
}

void FinishBirdBatch(ActingPlayer& player, const UnitCompleteAddRequest& request, UnitCompleteAddResponse& answer) {
  BirdQueue queue = BatchesOf(player);
  RequireRunningBatch(queue);
  // Tested before anything changes, so the client can simply try again later.
  if (!queue.IsDone(player.ResolveActionTime(request.CompleteTime), SummonSeconds)) {
    throw Refusal(NetworkResultCode::NOT_COMPLETE_YET);
  }
  // The batch leaves the queue here and waits in UnitCompleteList. The birds join the player only
  // in CollectBirds.
  const Proto_UnitMake batch = *queue.Finish();
  StoreBatches(player, queue);
  Proto_UnitComplete& record = player.Record.UnitMaking.UnitCompleteList.emplace_back();
  record.SlotNo = batch.SlotNo;
  record.UnitId = batch.UnitId;
  record.Amount = batch.Amount;
  answer.UnitComplete = record;
}

// Collects the birds in order. If only part of a batch fits, collects that part and stops.
void CollectBirds(ActingPlayer& player, const UnitCompleteRemoveRequest&, UnitCompleteRemoveResponse& answer) {
  Require(Actions::CanCollectBirds());
  auto& records = player.Record.UnitMaking.UnitCompleteList;
  for (Proto_UnitComplete& record : records) {
    // AddUnit returns how many birds fit. With a batch of 5 and room for 2, the answer reports 2,
    // and 3 stay in the record for the next request.
    const auto taken = static_cast<std::int32_t>(player.AddUnit(record.UnitId, record.Amount));
    if (taken > 0) {
      CountNewBirds(player, record.UnitId, taken);
      answer.UnitCompletes.push_back(record);
      answer.UnitCompletes.back().Amount = taken;
    }
    record.Amount -= taken;
    // Stops at the first batch that doesn't fit completely, so later batches can't overtake it.
    if (record.Amount > 0) break;
  }
  // Empty records are removed after the loop, because erasing them inside it would invalidate the
  // iterators.
  std::erase_if(records, [](const Proto_UnitComplete& record) { return record.Amount == 0; });
}

void LevelUpBird(ActingPlayer& player, const UnitUpgradeRequest& request, UnitUpgradeResponse& answer) {
  Require(Actions::CanLevelUpBird(request.UnitId));
  Proto_Unit& unit = player.Unit(request.UnitId);
  // The row of the current level holds the price and experience for the next step, so it must be
  // read before the level increases.
  const auto row = GetBirdLevelRow(unit.UnitId, unit.Level);
  player.Pay(row->GetUpgradeCurrency(), row->GetUpgradePrice());
  ++unit.Level;
  player.IncreaseGoods(Currency::Exp, row->GetUpgradeExp());
  player.Count(ActionTypes::BirdLevelUpCount_All, -1);
  answer.UnitId = unit.UnitId;
  answer.Level = unit.Level;
  // The upgrade's currency comes from the table, so the answer reports both balances.
  answer.Gold = player.Record.User.Gold;
  answer.Gem = player.Record.User.Gem;
}

void LevelUpSkill(ActingPlayer& player, const UnitSkillUpgradeRequest& request, UnitSkillUpgradeResponse& answer) {
  Require(Actions::CanLevelUpSkill(request.UnitId));
  Proto_Unit& unit = player.Unit(request.UnitId);
  // A stored skill level of 0 counts as 1, so the first upgrade leads to level 2.
  unit.SkillLevel = std::max(unit.SkillLevel, 1);
  // The row isn't tested for null, so CanLevelUpSkill must have ruled out a skill without a next
  // level.
  const auto row = UnitRows().GetUnitSkillUpgrade(unit.UnitId, static_cast<std::uint32_t>(unit.SkillLevel));
  player.Pay(Currency::Gold, row->DriverUpgradeGold);
  player.RemoveItem(row->UpgradeItemId, row->UpgradeItemCount);
  ++unit.SkillLevel;
  player.Count(ActionTypes::BirdSkillUpCount_All, -1);
  answer.UnitId = unit.UnitId;
  answer.SkillLevel = unit.SkillLevel;
  answer.Gold = player.Record.User.Gold;
}

void SetDriver(ActingPlayer& player, const UnitBoardingRequest& request, UnitBoardingResponse& answer) {
  Require(Actions::CanSetDriver(request.Cart_Gid, request.UnitId));
  // The cart stores the driver in 8 signed bits, so unit ids must not exceed 127.
  player.Cart(request.Cart_Gid).Master_DriverId = static_cast<std::int8_t>(request.UnitId);
  answer.UnitId = request.UnitId;
}

}  // namespace

// Each request type leads to one handler. The batch requests share the player's queue, and the
// last three change a bird or a cart directly.
void AddUnitHandlers(PlayerHandlers& handlers) {
  handlers.On<UnitMakeAddRequest>(OrderBirds);
  handlers.On<UnitMakeCompleteGemRequest>(FinishOrder);
  handlers.On<UnitCompleteAddRequest>(FinishBirdBatch);
  handlers.On<UnitCompleteRemoveRequest>(CollectBirds);
  handlers.On<UnitUpgradeRequest>(LevelUpBird);
  handlers.On<UnitSkillUpgradeRequest>(LevelUpSkill);
  handlers.On<UnitBoardingRequest>(SetDriver);
}

}  // namespace talvora
