/*
 * Checks the arithmetic of a cart's cargo, of numbering, of gathering and of trading, each on
 * plain values without a running game. The cargo and market objects carry their counts from one
 * step to the next, so the order of the lines within a test matters.
 */
#include <gtest/gtest.h>

#include <vector>

#include "client/state/rules/CartCargo.hpp"
#include "client/state/rules/Gathering.hpp"
#include "client/state/rules/Numbering.hpp"
#include "client/state/rules/Trading.hpp"

namespace talvora {
namespace {

using enum CartCargo::LoadedType;

TEST(CartCargo, BirdsAndPiggiesShareTheSeats) {
  // Ten shared seats, at most six birds and eight piggies, and five places for goods. With four
  // birds and three reserved piggies, three seats are free; birds may take only 6 - 4 = 2 of them.
  const CartCapacity places{10, 6, 8, 5};
  CartCargo cargo;
  cargo.Add(Unit, 101, 4);
  cargo.Reserve(Piggy, 7, 3);
  EXPECT_EQ(cargo.GetEmptyWorkerSpace(places), 3);
  EXPECT_EQ(cargo.GetEmptySpace(Unit, places), 2);
  EXPECT_EQ(cargo.GetEmptySpace(Piggy, places), 3);
  EXPECT_EQ(cargo.Reserve(Piggy, 7, 5, cargo.GetEmptySpace(Piggy, places)), 3);
  EXPECT_EQ(cargo.GetEmptySpace(Unit, places), 0);

  cargo.Add(Item, 1, 9);
  EXPECT_EQ(cargo.GetEmptySpace(BabyPiggy, places), 0) << "never negative, even if the cart is overloaded";
}

TEST(CartCargo, MovesAndRemovesOnlyWhatIsThere) {
  CartCargo cargo;
  cargo.Reserve(Piggy, 7, 3);
  // A commit or removal of more than there is does nothing at all, rather than moving the part
  // that is there.
  cargo.Commit(Piggy, 7, 4);
  EXPECT_EQ(cargo.GetTotalCount(Piggy), 0);
  cargo.Commit(Piggy, 7, 2);
  EXPECT_EQ(cargo.GetCount(Piggy, 7), 2);
  EXPECT_EQ(cargo.GetTotalPendingCount(Piggy), 1);
  cargo.Remove(Piggy, 7, 3);
  EXPECT_EQ(cargo.GetCount(Piggy, 7), 2);

  cargo.SetCount(Piggy, 7, 9, 6);
  EXPECT_EQ(cargo.GetCount(Piggy, 7), 2) << "no room for seven more";
  cargo.SetCount(Piggy, 7, 0, 0);
  EXPECT_TRUE(cargo.GetLoaded(Piggy).empty());
}

TEST(Numbering, NewIdsFollowTheHighest) {
  const auto self = [](std::int32_t id) { return id; };
  EXPECT_EQ(NextUniqueId(std::vector<std::int32_t>{}, self), 1);
  EXPECT_EQ(NextUniqueId(std::vector<std::int32_t>{3, 12, 7}, self), 13);
  // The result is one more than the number of lower ids: 3 and 7 lie below both 9 and 12.
  EXPECT_EQ(BuildIndexOf(9, std::vector<std::int32_t>{3, 7, 12}, self), 3);
  EXPECT_EQ(BuildIndexOf(12, std::vector<std::int32_t>{3, 7, 12}, self), 3);
}

TEST(Gathering, TimesAndMonstersFollowTheirTables) {
  EXPECT_EQ(GatherSeconds(600, 80, 0), 480);
  // 80 percent of 600 is 480, and a further 25 percent off leaves 360.
  EXPECT_EQ(GatherSeconds(600, 80, 25), 360);
  EXPECT_EQ(MonsterStat(50, 1500, 3), 54);
  EXPECT_EQ(MonsterStat(50, 999, 1), 50);
  EXPECT_EQ(MapIdOf(12'000'000'000'000'345), 12);
}

TEST(Trading, AveragesThePurchasePrice) {
  MarketHolding holding;
  holding.Buy(100, 10);
  // (10 * 100 + 5 * 130) / 15 = 110. The next purchase gives 2305 / 20 = 115.25, which is rounded
  // down.
  holding.Buy(130, 5);
  EXPECT_EQ(holding.UnitPrice, 110u);
  holding.Buy(131, 5);
  EXPECT_EQ(holding.UnitPrice, 115u);

  MarketHolding dear{2'000'000, 3'000'000'000};
  dear.Buy(3'000'000'000, 2'000'000);
  EXPECT_EQ(dear.UnitPrice, 3'000'000'000u) << "the total price doesn't wrap around";
  // Only one more fits before the 32-bit count is full, so one of the five is bought.
  MarketHolding full{0xffff'fffe, 1};
  EXPECT_EQ(full.Buy(1, 5), 1u);
}

TEST(Trading, SellsTheHoldingAndDeductsTheTax) {
  MarketHolding holding{15, 100};
  // Only 15 are there to sell. The tax on 101 is rounded down to 10 each, which leaves 91, or 9
  // less than the purchase price of 100.
  const MarketSale sale = SellInMarket(holding, 101, 20, 0.1f);
  EXPECT_EQ(sale.Count, 15u);
  EXPECT_EQ(sale.Gold, 15 * 91);
  EXPECT_EQ(sale.Income, 15 * -9);
  EXPECT_EQ(sale.Tax, 150u);
  EXPECT_EQ(holding.Count, 0u);
  EXPECT_EQ(SellInMarket(holding, 101, 1, 0.1f).Gold, 0);
}

TEST(Trading, StandPricesAreRoundedUp) {
  EXPECT_EQ(StandSellPrice(1000, 90), 900);
  EXPECT_EQ(StandBuyPrice(1000, 110), 1100);
  // 30 percent of 3 is 0.9 and becomes 1; 110 percent is 3.3 and becomes 4.
  EXPECT_EQ(StandSellPrice(3, 30), 1);
  EXPECT_EQ(StandBuyPrice(3, 110), 4);
}

}  // namespace
}  // namespace talvora
