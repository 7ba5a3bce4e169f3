/*
 * Checks the rules for stores, reservations, job queues, growth, production prices and gambles on
 * plain values. Time is passed in as a number and tables are replaced by small functions, so no
 * running game is needed. Most tests keep using one object, and each step builds on the counts and
 * times left by the one before.
 */
#include <gtest/gtest.h>

#include <vector>

#include "client/state/rules/Growth.hpp"
#include "client/state/rules/JobQueue.hpp"
#include "client/state/rules/Production.hpp"
#include "client/state/rules/Reservation.hpp"
#include "client/state/rules/Store.hpp"

namespace talvora {
namespace {

TEST(Store, AddsWhatFitsAndCountsPendingGoods) {
  Store store;
  store.Add(1, 90);
  const auto reserve = [&](std::int64_t count) {
    // The room is worked out anew for each call from a total that includes pending goods. From 90
    // of 100, the first 8 leave room for 2 and then for none, although the held count stays at 90
    // until the commit.
    return store.Reserve(1, count, Store::FreeRoom(100, store.GetTotalCount()));
  };
  EXPECT_EQ(reserve(8), 8);
  EXPECT_EQ(reserve(8), 2);
  EXPECT_EQ(reserve(8), 0);
  EXPECT_EQ(store.Held.GetCount(1), 90);

  EXPECT_EQ(store.Commit(1, 8), 8);
  EXPECT_EQ(store.Commit(1, 8), 2) << "no more than was reserved";
  EXPECT_EQ(store.Held.GetCount(1), 100);
  EXPECT_EQ(store.Pending.GetTotalCount(), 0);

  // RoomUnlessFull lets a whole delivery in while at least one place is free: 100 of 101 becomes
  // 105, and only then is the store full.
  EXPECT_EQ(store.Add(2, 5, Store::RoomUnlessFull(101, store.GetTotalCount())), 5);
  EXPECT_EQ(store.Add(2, 5, Store::RoomUnlessFull(101, store.GetTotalCount())), 0);
  EXPECT_EQ(store.Add(2, -5), 0);
}

TEST(Inventory, RemovesTheItemsThatExpireFirst) {
  Store store;
  store.Add(1, 2);
  // The store now gets three lots of item 1: two that don't expire, three that expire at 200 and,
  // below, four at 100 that are first only reserved.
  store.Add(1, 3, Store::Unlimited, 200);
  store.Reserve(1, 4, Store::Unlimited, 100);
  store.Reserve(2, 1, Store::Unlimited, 100);
  store.CommitAll();
  ASSERT_EQ(store.Held.GetCount(1), 9);

  // Taken from the lot that expires at 100, which leaves three there. At 101 those go, leaving 3 +
  // 2 = 5.
  EXPECT_EQ(store.Held.Remove(1, 1), 1);
  // At its very expiry time an item still counts as good.
  EXPECT_FALSE(store.Held.RemoveExpired(100));
  EXPECT_TRUE(store.Held.RemoveExpired(101));
  EXPECT_EQ(store.Held.GetCount(1), 5);
  EXPECT_EQ(store.Held.GetIdList(), (std::vector<std::int32_t>{1}));
  EXPECT_TRUE(store.Held.RemoveExpired(201));
  EXPECT_EQ(store.Held.GetCount(1), 2);
  EXPECT_EQ(store.Held.GetTotalCount(), 2);
}

TEST(Reservation, CommitsOnceAtTheLatestWhenTheLastCopyIsDestroyed) {
  std::vector<std::int64_t> commits;
  const auto note = [&](std::int64_t count) { commits.push_back(count); };
  {
    Reservation reservation(5, note);
    const Reservation copy = reservation;
    // Drops the original, but the copy shares the amount and keeps it open. The remaining three
    // are committed when the copy goes out of scope.
    reservation = {};
    EXPECT_EQ(copy.Amount(), 5);
    EXPECT_EQ(copy.Commit(2), 2);
    EXPECT_EQ(commits, (std::vector<std::int64_t>{2}));
  }
  EXPECT_EQ(commits, (std::vector<std::int64_t>{2, 3}));
  {
    const Reservation reservation(5, note);
    // Commits all five at once; the later calls and the destructor find nothing left and must not
    // call `note` again.
    reservation.Commit();
    reservation.Commit();
    EXPECT_EQ(reservation.Commit(1), 0);
  }
  EXPECT_EQ(commits, (std::vector<std::int64_t>{2, 3, 5}));
}

struct Job {
  std::uint8_t SlotNo;
  std::int32_t Length;
  std::int32_t StartTime = 0;
};
// The queue doesn't know how long a job takes and asks this function, which widens the length to
// 64 bits.
constexpr auto Seconds = [](const Job& job) { return std::int64_t{job.Length}; };

TEST(JobQueue, RunsJobsOneAfterAnother) {
  JobQueue<Job> queue;
  for (const std::int32_t length : {10, 20, 30}) {
    const auto slot = queue.FindEmptySlot(3);
    ASSERT_TRUE(slot);
    // The jobs start at 1000, 1010 and 1030, each at the end of the one before, so the last ends
    // at 1060.
    queue.Set({static_cast<std::uint8_t>(*slot), length,
               static_cast<std::int32_t>(queue.StartTimeFor(*slot, 1000, Seconds))});
  }
  EXPECT_FALSE(queue.FindEmptySlot(3));
  EXPECT_FALSE(queue.Set({9, 1})) << "there are nine slots";
  EXPECT_EQ(queue.EndTimeOf(2, Seconds), 1060);
  // At the second in which it ends, a job isn't done yet; it is one second later.
  EXPECT_FALSE(queue.IsDone(1010, Seconds));
  EXPECT_TRUE(queue.IsDone(1011, Seconds));

  // The first job ends six seconds early, so the others move forward by six: from 1010 to 1004 and
  // from 1030 to 1024.
  EXPECT_EQ(queue.FinishEarly(1004, Seconds)->Length, 10);
  EXPECT_EQ(queue.At(0)->StartTime, 1004);
  EXPECT_EQ(queue.At(1)->StartTime, 1024);
  EXPECT_EQ(queue.At(0)->SlotNo, 1) << "the job keeps its slot number";
  EXPECT_EQ(queue.Finish()->Length, 20);
  EXPECT_EQ(queue.At(0)->StartTime, 1024);
  EXPECT_EQ(queue.Count(), 1);
}

TEST(Growth, NeedsExperienceUpToTheLastLevel) {
  // Level 1 needs 10 and level 2 needs 20; 0 means that there is no further level.
  const RequiredExp needed = [](std::int32_t level) { return level < 3 ? level * 10 : 0; };
  Growth piggy;
  EXPECT_FALSE(AddPiggyExp(piggy, 9, needed));
  // 9 + 31 - 10 leaves 30, enough for another level, which the next call takes even with 0 added.
  // At the last level the remainder is dropped.
  EXPECT_TRUE(AddPiggyExp(piggy, 31, needed));
  EXPECT_EQ(piggy.Level, 2) << "one level at a time";
  EXPECT_EQ(piggy.Exp, 30);
  EXPECT_TRUE(AddPiggyExp(piggy, 0, needed));
  EXPECT_EQ(piggy.Exp, 0);
  EXPECT_FALSE(AddPiggyExp(piggy, 50, needed));

  Growth player{1, 35};
  while (LevelUpPlayer(player, 3, needed)) {
  }
  EXPECT_EQ(player.Level, 3);
  EXPECT_EQ(player.Exp, 0);
}

TEST(Production, PricesDependOnRemainingTimeAndSlots) {
  EXPECT_EQ(FinishPrice(10, 3600, 3600), 10);
  EXPECT_EQ(FinishPrice(10, 3700, 3600), 10);
  // The price follows the remaining share of the time and is rounded up: 10 * 1801 / 3600 is just
  // over 5 and becomes 6. It stays between 1 and the full price, except that a price of 0 also
  // becomes 1.
  EXPECT_EQ(FinishPrice(10, 1801, 3600), 6);
  EXPECT_EQ(FinishPrice(60, 31, 60), 31);
  EXPECT_EQ(FinishPrice(7, 0, 100), 1);
  EXPECT_EQ(FinishPrice(10, 1, 3600), 1);
  EXPECT_EQ(FinishPrice(0, 3600, 3600), 1);
  EXPECT_EQ(FinishPrice(10, 5, 0), 10);

  struct Case {
    std::int32_t Type, SlotCount;
    std::int64_t Price;
  };
  for (const Case& c : {Case{0, 5, 10}, Case{1, 5, 40}, Case{1, 3, 0}, Case{2, 3, 40}, Case{2, 1, 0}, Case{3, 5, 0}})
    EXPECT_EQ(SlotAddPrice({c.Type, 10, 2, 3}, c.SlotCount), c.Price) << c.Type << ", " << c.SlotCount;

  // 7 * 3 * 85 / 100 = 17.85, rounded down only at the end; rounding each item first would give
  // 15.
  EXPECT_EQ(ItemMakingSeconds(7, 3, 85), 17);
}

TEST(Gamble, GamblesAreAddedBackOneByOne) {
  struct Case {
    std::int32_t Count;
    std::int64_t Charge, Now;
    std::int32_t Interval;
    std::int32_t ExpectedCount;
    std::int64_t ExpectedCharge;
  };
  for (const Case& c : {Case{4, 0, 1800, 600, 5, 600}, Case{2, 0, 1500, 600, 5, 1800}, Case{2, 100, 99, 600, 2, 100},
                        Case{2, 0, 1500, 0, 2, 0}}) {
    GambleTries tries{c.Count, c.Charge};
    // In the second case gambles come back at 0, 600 and 1200, which makes five and puts the next
    // at 1800. The first case stops at the limit after one, and an interval of 0 adds nothing.
    tries.Recharge(c.Now, 5, c.Interval);
    EXPECT_EQ(tries.Count, c.ExpectedCount);
    EXPECT_EQ(tries.NextChargeTime, c.ExpectedCharge);
  }
  GambleTries full{5, 0};
  // Using one of a full set starts the clock: 1000 + 600.
  EXPECT_TRUE(full.Use(1000, 5, 600));
  EXPECT_EQ(full.NextChargeTime, 1600);
  GambleTries none{0, 2000};
  EXPECT_FALSE(none.Use(1000, 5, 600));
}

}  // namespace
}  // namespace talvora
