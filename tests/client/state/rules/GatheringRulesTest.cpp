/*
 * Checks which finished gatherings fit into a cart: first the cargo that a single yield has no
 * room for, then the choice among several yields that share the same free space.
 */
#include <gtest/gtest.h>

#include "client/state/rules/Gathering.hpp"

namespace talvora {
namespace {

TEST(FreeCapacity, FindsTheFirstCargoThatDoesNotFit) {
  using enum CartCargo::LoadedType;
  // The order of the checks shows where several things are short: the third case has room for
  // neither piggy nor items, and the piggy is reported.
  const struct {
    FreeCapacity Free;  // workers, birds, piggies, gains
    GatherYield Yield;
    std::optional<CartCargo::LoadedType> Missing;
  } cases[]{
      {{1, 0, 1, 4}, {.Items = 4}, {}},
      {{1, -1, 1, 4}, {.Items = 4}, {}},  // too many birds don't keep a piggy out
      {{3, 3, 0, 0}, {.Items = 4}, Piggy},
      {{1, 0, 1, 3}, {.Items = 4, .BabyPiggies = 1}, Item},
      {{1, 0, 1, 4}, {.Items = 4, .BabyPiggies = 1}, BabyPiggy},
      {{2, 2, 2, 4}, {.Piggies = 3}, Piggy},
      {{3, 0, 3, 4}, {.Piggies = 3}, {}},
      {{1, 1, 1, 4}, {.Units = 1}, Unit},  // the piggy that found the bird takes the last seat
      {{2, 0, 2, 4}, {.Units = 1}, Unit},
  };
  for (const auto& one : cases)
    EXPECT_EQ(one.Free.FindTypeWithoutRoom(one.Yield), one.Missing) << "case " << &one - cases;
}

TEST(SelectForRecall, SkipsWhatNoLongerFits) {
  using Indexes = std::vector<std::size_t>;
  const GatherYield finished[]{{.Items = 4}, {.Items = 8}, {.Items = 3, .Piggies = 3}, {.Items = 3}};
  EXPECT_EQ(SelectForRecall(finished, {9, 0, 9, 20}), (Indexes{0, 1, 2, 3}));
  // With room for 10 items, the first yield takes 4, the second would need 8 and is skipped, and
  // the two yields of 3 fill the rest exactly.
  EXPECT_EQ(SelectForRecall(finished, {9, 0, 9, 10}), (Indexes{0, 2, 3}));
  // Four workers fit: after two single piggies only two seats are left, too few for the group of
  // three but enough for the last one.
  EXPECT_EQ(SelectForRecall(finished, {4, 0, 9, 20}), (Indexes{0, 1, 3}));
  EXPECT_EQ(SelectForRecall(finished, {9, 0, 1, 20}), Indexes{0});
}

}  // namespace
}  // namespace talvora
