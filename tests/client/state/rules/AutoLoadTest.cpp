/*
 * Checks how PlanAutoLoad fills a cart with birds and piggies, first on worked cases and then on
 * random crews. Each test builds stocks that say how many of a kind exist and how many are aboard,
 * lets the plan change them in place and looks at the new counts aboard. The random test checks
 * only the limits, not how the seats are divided.
 */
#include <gtest/gtest.h>

#include "client/state/rules/AutoLoad.hpp"
#include "engine/base/Random.hpp"

namespace talvora {
namespace {

using CrewCounts = std::vector<std::int64_t>;

// The ids start at 1.
CrewStock StockOf(const CrewCounts& totals, const CrewCounts& aboard = {}, std::int64_t capacityAtHome = 100) {
  CrewStock stock{.CapacityAtHome = capacityAtHome};
  // `aboard` may be shorter than `totals`; the kinds it leaves out start with nobody aboard.
  for (std::size_t i = 0; i < totals.size(); ++i)
    stock.Kinds.push_back({static_cast<std::int32_t>(i + 1), i < aboard.size() ? aboard[i] : 0, totals[i]});
  return stock;
}

CrewCounts AboardOf(const CrewStock& stock) {
  CrewCounts counts;
  for (const CrewStock::Kind& kind : stock.Kinds) counts.push_back(kind.Aboard);
  return counts;
}

TEST(AutoLoad, DividesTheSeats) {
  // Places are the shared seats, then the most birds and the most piggies. In the last case eight
  // piggies are aboard but only five fit at home, so three keep their seats as 2, 1, 0 and the
  // birds get the other seven of the ten.
  const struct {
    const char* Story;
    CartCapacity Places;
    std::vector<std::int32_t> Gatherers;
    CrewStock Birds, Piggies;
    CrewCounts BirdsAboard, PiggiesAboard;
  } cases[]{
      {"half each", {10, 8, 8}, {1}, StockOf({20}), StockOf({20}), {5}, {5}},
      {"birds in turn", {7, 7, 0}, {}, StockOf({1, 5, 5}), StockOf({}), {1, 3, 3}, {}},
      {"others make up for a rare kind", {6, 0, 6}, {1, 2}, StockOf({}), StockOf({9, 1}), {}, {5, 1}},
      {"the idle go home", {6, 0, 6}, {2}, StockOf({}), StockOf({4, 3}, {4, 0}), {}, {0, 3}},
      {"the homeless ride along", {10, 8, 8}, {}, StockOf({20}), StockOf({2, 4, 2}, {2, 4, 2}, 5), {7}, {2, 1, 0}},
  };
  // Works on a copy, because PlanAutoLoad writes its result into the stocks.
  for (auto each : cases) {
    PlanAutoLoad(each.Places, each.Gatherers, each.Birds, each.Piggies);
    EXPECT_EQ(AboardOf(each.Birds), each.BirdsAboard) << each.Story;
    EXPECT_EQ(AboardOf(each.Piggies), each.PiggiesAboard) << each.Story;
  }
}

TEST(AutoLoad, NeverExceedsTheStockOrTheSeats) {
  // The fixed seed makes a failing round repeatable.
  Random random(1);
  const auto upTo = [&](std::int64_t most) {
    return static_cast<std::int32_t>(random.range(std::int64_t{0}, most + 1));
  };
  for (int round = 0; round < 5000; ++round) {
    const std::int32_t seats = upTo(12);
    const CartCapacity places{seats, upTo(seats), upTo(seats)};
    // Shared by both crews: the birds are drawn first, and the piggies get only seats that are
    // left. Every round thus starts from a cart within its limits.
    std::int64_t free = seats;
    const auto crew = [&](std::int64_t own) {
      CrewStock stock{.CapacityAtHome = upTo(20)};
      for (std::int32_t id = 1; id <= 3; ++id) {
        const std::int64_t aboard = upTo(std::min(own, free));
        own -= aboard, free -= aboard;
        stock.Kinds.push_back({id, aboard, aboard + upTo(8)});
      }
      return stock;
    };
    CrewStock birds = crew(places.Units), piggies = crew(places.Piggies);
    // The gatherers can be 0, which is no kind's id, or the same kind twice, and the plan must
    // cope with both.
    PlanAutoLoad(places, {upTo(3), upTo(3)}, birds, piggies);

    const auto aboard = [&](const CrewStock& stock) {
      std::int64_t sum = 0;
      for (const CrewStock::Kind& kind : stock.Kinds) {
        EXPECT_TRUE(kind.Aboard >= 0 && kind.Aboard <= kind.Total) << round;
        sum += kind.Aboard;
      }
      return sum;
    };
    ASSERT_LE(aboard(birds), places.Units) << round;
    ASSERT_LE(aboard(piggies), places.Piggies) << round;
    ASSERT_LE(aboard(birds) + aboard(piggies), seats) << round;
  }
}

}  // namespace
}  // namespace talvora
