/*
 * Drives the inventories of items, piggies and birds, the queues that produce them and the list of
 * works through their managers. Goods can be added directly or in two steps: an Async call claims
 * room and returns how much was accepted, and a Pending call later moves that amount into the
 * inventory. Queued jobs depend on the clock, which the tests move by hand, and report their
 * progress to the server as requests. Capacities, prices and durations are read from the managers
 * and tables, so the expected values are computed from them.
 */
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/protocol/messages/events/LiveEvents.hpp"
#include "client/protocol/messages/gameplay/Items.hpp"
#include "client/protocol/messages/gameplay/Piggies.hpp"
#include "client/protocol/messages/gameplay/Units.hpp"
#include "client/state/GameState.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/state/village/PiggyInventory.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/state/village/UncalledPiggyFunctions.hpp"
#include "client/state/village/UnitState.hpp"
#include "client/state/village/WorkState.hpp"
#include "tests/client/state/StateTest.hpp"

namespace talvora {
namespace {

using Sort = ItemSort;
using GroupId = ItemGroupKind;
using ActionTypes = GameEventSystem::ActionTypes;

class InventoryStateTest : public StateTest {
 protected:
  // Returns the lowest id that fits. It throws if there is none, so a test stops with a clear
  // message instead of going on with an invalid id.
  static std::int32_t itemOf(const std::function<bool(const ItemRow&)>& fits) {
    for (std::int32_t id = 0; id < 100'000; ++id)
      if (const auto item = ItemRows().GetItem(id); item && fits(*item)) return id;
    throw std::runtime_error("the sample world has no such item");
  }
  static std::int32_t itemOf(Sort sort) {
    return itemOf([sort](const auto& item) { return item.GetSort() == sort; });
  }
  static std::int32_t itemOf(GroupId group) {
    return itemOf([group](const auto& item) { return item.GetGroupId() == group; });
  }
  // Not every product can be made in a factory, so the sort alone isn't enough.
  static std::int32_t product() {
    return itemOf([](const auto& item) { return item.GetSort() == Sort::Product && item.IsManufacturePossible(); });
  }

  InventoryState::InventoryManager& items() { return Items(); }
  PiggyState::PiggyManager& piggies() { return Piggies(); }
  UnitState::UnitManager& units() { return Units(); }
};

TEST_F(InventoryStateTest, ClipsItemsToTheCapacityAndSignalsOnlyCompleteAdditions) {
  std::vector<std::int64_t> heard;
  items().OnChangeMaterial.Add([&](std::int64_t total) { heard.push_back(total); });
  const std::int32_t id = itemOf(Sort::Material);
  const std::int64_t size = items().GetMaterialItemInventorySize();
  // The test starts 10 below the capacity and needs that amount to be clearly above zero.
  ASSERT_GT(size, 20);

  // The last argument asks for clipping to the capacity. With false, as further down, the
  // inventory may overflow, and the empty space becomes negative.
  items().AddItem(id, size - 10, 0, true);
  // Ten places are free. The first call claims 8, the second gets the remaining 2 and the third
  // gets nothing, although none of these items are in the inventory yet.
  EXPECT_EQ(items().AddItemAsync(id, 8, 0, true), 8);
  EXPECT_EQ(items().AddItemAsync(id, 8, 0, true), 2);
  EXPECT_EQ(items().AddItemAsync(id, 8, 0, true), 0);
  EXPECT_EQ(items().GetItemCount(id), size - 10) << "pending items don't count yet";
  items().PendingItemToInventory(id, 8);
  // Asks for 8 while only 2 are still pending, so just those 2 are moved.
  items().PendingItemToInventory(id, 8);
  EXPECT_EQ(items().GetItemCount(id), size);
  EXPECT_TRUE(items().IsMaterialInventoryFull());
  items().AddItem(id, 5, 0, false);
  EXPECT_EQ(items().GetMaterialItemInventoryEmptySpace(), -5);
  EXPECT_EQ(items().RemoveItem(id, 6), size - 1);
  // The second entry comes from the first Async call, which was accepted in full and signals a
  // total that hasn't changed yet. The two calls that were cut short signal nothing.
  EXPECT_EQ(heard, (std::vector<std::int64_t>{size - 10, size - 10, size - 2, size, size + 5, size - 1}));
}

TEST_F(InventoryStateTest, LimitsTicketsAndExpiresOneDayItemsAtMidnight) {
  const std::int32_t ticket = itemOf(GroupId::Ticket);
  const std::int64_t limit = ItemRows().GetItem(ticket)->GetLimit();
  // A ticket's own limit holds even when clipping to the capacity is turned off.
  items().AddItem(ticket, limit + 5, 0, false);
  EXPECT_EQ(items().GetItemCount(ticket), limit);
  items().RemoveItem(ticket, limit);

  const std::int32_t daily = itemOf(GroupId::OneDayItem);
  const auto midnight = static_cast<std::int64_t>(Timer::GetDayStartUnixTime()) + 86400;
  // One item is added directly and one by way of the pending step, since both have to get the same
  // expiry. At midnight itself they are still there, and a second later they are gone.
  items().AddItem(daily, 1, 0, true);
  EXPECT_EQ(items().AddItemAsync(daily, 1, 0, true), 1);
  items().PendingItemToInventory(daily, 1);
  pass(midnight - Start);
  EXPECT_EQ(items().GetItemCount(daily), 2);
  pass(1);
  EXPECT_EQ(items().GetItemCount(daily), 0) << "items that were pending expire, too";
}

TEST_F(InventoryStateTest, FactoriesMakeOneJobAfterAnother) {
  // Stands in for the village view, which can hold back a finished job while it is busy.
  struct Host : StateHost {
    bool free = false;
    bool CanFinishJob(std::int32_t) const override { return free; }
  };
  const auto host = std::make_shared<Host>();
  Game().Connect(host);
  Game().IsVillage = true;

  const std::int32_t building = Buildings().GetOwnBuilding(BuildingType::Factory)->UniqueId;
  ItemMakeRequest request;
  request.BuildingUID = static_cast<std::uint16_t>(building);
  request.PiggyLevel = 1;
  request.ItemId = product();
  request.Amount = 2;
  for (int job = 0; job < 3; ++job) {
    // The slot and the start time have to be asked for anew before each job, because both depend
    // on the jobs already queued. Each job starts when the one before it ends, so the last one is
    // done after three times the duration of one.
    request.SlotNo = static_cast<std::uint8_t>(items().GetEmptySlot(building));
    request.StartTime = items().GetStartTime(building, request.SlotNo);
    items().AddItemMake(request);
  }
  EXPECT_EQ(items().GetEmptySlot(building), -1);
  EXPECT_EQ(Buildings().GetOwnBuilding(building)->ProcessCount(), 3);
  const std::int64_t seconds = ItemMaking::GetMakingSeconds(*items().GetItemMake(building, 0));
  ASSERT_GT(seconds, 0);
  EXPECT_EQ(items().GetLastMakeItemCompleteTime(), 3 * seconds);

  std::vector<std::int32_t> results;
  items().SetManufactureCompleteCallback([&](std::int32_t result) { results.push_back(result); });
  // Reaches the exact end of the first job with a host that would allow it to finish. One second
  // later the job is due, but now the host holds it back until it is free again.
  pass(seconds);
  host->free = true;
  frames(1);
  EXPECT_TRUE(items().GetItemCompleteList(building).empty()) << "a job isn't finished until the next second";
  host->free = false;
  pass(1);
  EXPECT_TRUE(items().GetItemCompleteList(building).empty()) << "the building's goods are still flying";
  host->free = true;
  frames(1);
  ASSERT_EQ(items().GetItemCompleteList(building).size(), 1u);
  EXPECT_EQ(items().GetItemCount(request.ItemId), 0) << "the products wait in the factory";
  EXPECT_EQ(reported<ItemCompleteAddRequest>().size(), 1u);

  EXPECT_EQ(items().GetCompletePrice(building),
            2 * ItemRows().GetItem(request.ItemId)->GetManufactureInstantCompletePrice());

  // The second job is finished for gems, so the third one starts now.
  Game().IsTutorialEnd = true;
  Self().SetGem(10);
  const std::int32_t now = Start + static_cast<std::int32_t>(seconds) + 1;
  // Pays 3 of the 10 gems. Unlike the first job, whose products still wait in the factory, this
  // one puts its 2 products straight into the inventory, and the history counts them.
  items().Complete(building, 3, now, items().GetItemMake(building, 0)->StartTime, true);
  EXPECT_EQ(Self().Gem(), 7);
  EXPECT_EQ(items().GetItemCount(request.ItemId), 2);
  EXPECT_EQ(History().GetActionCount(ActionTypes::CRAFT, request.ItemId), 2);
  // The third job would have started after two full durations. It moves up to slot 0 and begins at
  // the moment of the payment.
  EXPECT_EQ(items().GetItemMake(building, 0)->StartTime, now);
  EXPECT_EQ(reported<ItemMakeCompleteGemRequest>().size(), 1u);
  EXPECT_EQ(results, (std::vector<std::int32_t>{3})) << "only the next job was reported";

  // Takes a copy, so that the argument doesn't refer to the entry that is being removed.
  const auto record = items().GetItemCompleteList(building).front();
  items().RemoveItemComplete(building, record);
  EXPECT_TRUE(items().GetItemCompleteList(building).empty());
}

TEST_F(InventoryStateTest, OldManagersDoNotFinishJobsAgain) {
  const auto queue = [&] {
    Proto_ItemMake job;
    job.BuildingUID = static_cast<std::uint16_t>(Buildings().GetOwnBuilding(BuildingType::Factory)->UniqueId);
    job.PiggyLevel = job.Amount = 1;
    job.ItemId = product();
    job.StartTime = Start;
    items().SetItemMake(job);
  };
  queue();
  // Replaces all managers while a job is still queued in the old ones. If those kept listening to
  // the clock, they would report a job that the new state doesn't know.
  GameData::Instance().Init();
  pass(1'000'000);
  EXPECT_TRUE(reported<ItemCompleteAddRequest>().empty());
}

TEST_F(InventoryStateTest, PiggiesAreAddedAllOrNoneAndGrowingBabiesTakeUpRoom) {
  const std::int32_t baby = PiggyRows().GetPiggyIdListByPiggyType(PiggyType::BABY).front();
  const std::int64_t size = GetBabyPiggyInventorySize(piggies());
  ASSERT_GT(size, 3);
  std::int64_t shown = 0;
  piggies().OnChangePiggies.Add([&](std::int64_t total) { shown = total; });
  piggies().AddPiggy(baby, size - 1, true);
  // Starting the growth doesn't take the baby out of the inventory, so the caller has to remove
  // it. The total stays at size - 1, made up of size - 2 babies and the growing one.
  piggies().AddPiggyGrowUp(baby, PiggyType::MAKE);
  piggies().RemovePiggy(baby, 1);
  EXPECT_EQ(piggies().GetBabyPiggyTotalCount(), size - 1) << "a growing piggy still takes up space";
  // One place is free, and that is enough to accept all five, where items would have been clipped
  // to one. The next call finds no room and gets nothing.
  EXPECT_EQ(piggies().AddPiggyAsync(baby, 5, true), 5);
  EXPECT_EQ(piggies().AddPiggyAsync(baby, 1, true), 0);
  piggies().PendingPiggyToInventory(baby, 5);
  EXPECT_EQ(shown, size + 4) << "the counter changes when the piggies land";
  piggies().RemovePiggy(baby, 1000);
  EXPECT_EQ(piggies().GetPiggy(baby)->GetAmount(), 0) << "never negative";

  ASSERT_EQ(reported<PiggyGrowUpRequest>().size(), 1u);
  const Proto_PiggyGrowUp growUp = piggies().GetPiggyGrowUpList().front();
  EXPECT_EQ(growUp.Id, 1);
  const auto* camp = Buildings().GetOwnBuilding(BuildingType::PiggyCamp);
  EXPECT_EQ(camp->ProcessCount(), 1);
  // As with factory jobs, the exact completion time isn't enough; the piggy is grown one second
  // later.
  pass(growUp.CompleteTime - Start);
  EXPECT_EQ(piggies().GetGrowCompletePiggyCount(), 0);
  pass(1);
  EXPECT_EQ(piggies().GetGrowCompletePiggyCount(), 1);
  EXPECT_EQ(camp->ProcessCount(), 0);
  EXPECT_EQ(camp->ProcessCompleteCount(), 1);
  piggies().Complete(growUp.Id);
  EXPECT_EQ(piggies().GetGrowPiggyCount(), 0);
}

TEST_F(InventoryStateTest, BirdsAreListedInTheOrderInWhichTheyWereAdded) {
  // Bird 3 comes a second time. This updates its entry and keeps its place at the front.
  for (const std::int32_t id : {3, 1, 2, 3}) {
    Proto_Unit record;
    record.UnitId = id, record.Level = 1;
    units().SetUnit(record);
  }
  EXPECT_EQ(units().GetUnitUniqueIdList(), (std::vector{3, 1, 2}));
  EXPECT_EQ(units().GetUnitList().front()->GetId(), 3);
}

TEST_F(InventoryStateTest, TheCampSummonsBirdsUpToItsCapacity) {
  const std::int32_t bird = UnitRows().GetUnitList().front()->GetId();
  const std::int64_t size = units().GetUnitInventorySize();
  ASSERT_GT(size, 3);
  units().AddUnit(bird, size - 2, true);
  EXPECT_EQ(units().AddUnitAsync(bird, 1, true), 1);
  // Birds are clipped to the free places like items, so one of the five is accepted. Unlike
  // pending items, however, pending birds already count in GetUnitCount.
  EXPECT_EQ(units().AddUnitAsync(bird, 5, true), 1);
  EXPECT_EQ(units().AddUnitAsync(bird, 1, true), 0);
  EXPECT_EQ(units().GetUnitCount(bird), size);
  units().PendingUnitAllToInventory();

  Self().SetGold(1'000'000);
  units().AddUnitMake(units().GetEmptySlot(), bird);
  units().AddUnitMake(units().GetEmptySlot(), bird);
  EXPECT_LT(Self().Gold(), 1'000'000);
  const std::int64_t seconds = UnitState::UnitManager::GetSummonSeconds(*units().GetUnitMakeInfo(0));
  EXPECT_EQ(units().GetLastUnitCompleteTime(), 2 * seconds);

  // The inventory is full, so the call must leave the queue untouched and both birds stay in their
  // slots.
  units().Complete(5, Start, Start, true);
  EXPECT_TRUE(units().GetUnitMakeInfo(1)) << "gems can't finish a bird for which there is no room";
  // The passing of time finishes a bird even without room. It goes to the completed place instead
  // of the inventory, and the second bird moves up, which empties slot 1.
  pass(seconds + 1);
  ASSERT_TRUE(units().GetUnitCompleteInfo());
  EXPECT_FALSE(units().GetUnitMakeInfo(1));
  EXPECT_EQ(units().GetUnitCount(bird), size) << "it waits in the camp";

  units().RemoveUnit(bird, size);
  Self().SetGem(5);
  GameEventSystem::GameEvents tutorial;
  // An event with this id makes the tutorial count as running. The price of 5 is then neither
  // charged nor reported: the request contains 0 gems.
  tutorial.GameEventData.emplace_back().ID = 10018;
  Quests().SetGameEvents(tutorial);
  units().Complete(5, Start, Start, true);
  EXPECT_EQ(Self().Gem(), 5) << "free during the tutorial";
  EXPECT_EQ(reported<UnitMakeCompleteGemRequest>().front().Gem, 0);
  EXPECT_GT(units().GetUnitCount(bird), 0);
}

TEST_F(InventoryStateTest, TheQueueEndsWithItsLastBatch) {
  Proto_UnitMake batch;
  batch.SlotNo = 2;
  batch.UnitId = batch.UnitLevel = batch.Amount = 1;
  // The expected time is measured from now, so the 100 seconds before the batch starts are part of
  // it.
  batch.StartTime = Start + 100;
  units().SetUnitMake(batch);
  EXPECT_EQ(units().GetLastUnitCompleteTime(), 100 + UnitState::UnitManager::GetSummonSeconds(batch))
      << "empty slots before the batch don't matter";
}

// Needs no fixture, because the container doesn't depend on the game's state.
TEST(PiggyInventory, IgnoresTakenIdsAndReusesFreedOnes) {
  PiggyInventory<char, std::int32_t, std::string> inventory;
  inventory.Add(7, 'a', 1, "first");
  // The unique id 7 is taken, so this entry must be ignored completely. If it reached the index by
  // type, 7 would also be listed under 'b'.
  inventory.Add(7, 'b', 2, "second");
  inventory.Add(3, 'b', 1, "third");
  EXPECT_EQ(*inventory.Get(7), "first");
  EXPECT_EQ(inventory.GetUniqueIdListById(1), (std::vector{7, 3}));
  EXPECT_EQ(inventory.GetUniqueIdListByType('b'), (std::vector{3}));
  // The next id is one above the highest in use, not above the last one added: 8 while 7 exists,
  // and 4 once only 3 is left.
  EXPECT_EQ(inventory.GetNextUniqueId(), 8);
  inventory.Remove(7);
  EXPECT_EQ(inventory.GetNextUniqueId(), 4);
  EXPECT_EQ(inventory.GetCount('a'), 0);
}

TEST_F(InventoryStateTest, FinishingEarlyCostsGemsForTheRemainingTime) {
  using Work = WorkState::Work;
  const std::int32_t id = product();
  const auto item = ItemRows().GetItem(id);
  const std::int64_t seconds = item->GetManufactureSecondsTime();
  const auto price = static_cast<std::int64_t>(item->GetManufactureInstantCompletePrice());
  auto& works = Works();
  // The work ends after half of the item's making time, so about half of the price remains. The
  // result is rounded down but is at least 1: a price of 9 and 60 seconds give 9 * 30 / 60 = 4,
  // and a price of 1 would give 0 and is raised to 1.
  works.Add(Work(Work::Sort::Manufacture, 1, 5, 0, id, Start + seconds / 2, false, 0, true));
  works.Add(Work(Work::Sort::Collect, 2, 6, 0, 0, Start, true, 0, false));

  const Work* work = works.GetByPiggy(5);
  ASSERT_EQ(work, works.Get(1));
  EXPECT_EQ(work->GetInstantCompleteRequiredGem(), std::max<std::int64_t>(price * (seconds / 2) / seconds, 1));
  EXPECT_EQ(works.GetManufactureCount(id, true), 1);
  EXPECT_FALSE(works.IsManufactureCompleteAll(true));
  // Goes well past the end of the work. The progress stays at 1, and finishing costs nothing any
  // more.
  pass(seconds);
  EXPECT_EQ(work->GetNormalizedTime(), 1);
  EXPECT_EQ(work->GetInstantCompleteRequiredGem(), 0u);
  EXPECT_TRUE(works.IsManufactureCompleteAll(true));
  // Completing the work returns the number of products and puts them into the inventory.
  EXPECT_EQ(work->Complete(), 1);
  EXPECT_EQ(items().GetItemCount(id), 1);
}

}  // namespace
}  // namespace talvora
