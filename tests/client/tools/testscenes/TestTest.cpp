/*
 * Runs the helpers that fill a player's village with piggies, birds and items for trying things
 * out, and checks the resulting counts. It also checks how the manager numbers repeated calls.
 */
#include "client/tools/testscenes/Test.hpp"

#include "client/state/village/InventoryState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/state/village/UnitState.hpp"
#include "client/tools/testscenes/TestManager.hpp"
#include "peers/host/Peers.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {
namespace {

using TestTest = GameFixture;

// There is space for only some of the piggies. Afterwards, the server has the same things as the game.
TEST_F(TestTest, FillsTheInventoriesAsFarAsThereIsSpace) {
  Servers().PrepareNextPlayer("like settled\npiggy Baby 3\nbird Goose 1\nitem Seed_Cake 0\nitem Name_Tag 1");
  Enter();
  const auto& items = Items();
  talvora::Test::AddPiggyForTest();
  EXPECT_EQ(Piggies().GetPiggyCount(1), 5);
  EXPECT_EQ(Piggies().GetCollectPiggyInventoryEmptySpace(), 0);
  talvora::Test::AddUnitForTest();
  for (std::int32_t bird = 1; bird <= 9; ++bird) EXPECT_GE(Units().GetUnitCount(bird), 4) << bird;
  // The second round expects the same counts as the first, so repeated calls must not pile up
  // items.
  for (int i = 0; i < 2; ++i) {
    talvora::Test::AddItemForTest();
    for (const std::int32_t id : {30006, 30007, 30008}) EXPECT_EQ(items.GetItemCount(id), 2) << id;
    for (const std::int32_t id : {30009, 30010, 30011, 30012}) EXPECT_EQ(items.GetItemCount(id), 1) << id;
  }
  Agree();
}

// The result is the number of earlier calls with the same key: "a" gives 0, then 1, while "b"
// starts at 0 again.
TEST_F(TestTest, TheFirstCallOfAKeyReturnsZero) {
  Enter();
  TestManager& calls = TestManager::Instance();
  EXPECT_EQ(calls.AddCall("a"), 0);
  EXPECT_EQ(calls.AddCall("a"), 1);
  EXPECT_EQ(calls.AddCall("b"), 0);
}

}  // namespace
}  // namespace talvora
