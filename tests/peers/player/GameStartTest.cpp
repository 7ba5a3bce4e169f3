/*
 * Takes a new player into the game and then reads only the client's state, so it covers both what
 * the server hands out and what the client makes of it. Amounts are checked against lower bounds,
 * so the starting set can change freely as long as no store is empty or full.
 */
#include "client/state/map/CartState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/state/village/UnitState.hpp"
#include "tests/peers/player/PlayerServerTest.hpp"

namespace talvora {
namespace {

class GameStartTest : public PlayerServerTest {};

TEST_F(GameStartTest, ANewPlayerStartsInAVillageWithFreeSpace) {
  EnterGame();
  EXPECT_EQ(Self().MemberId, Member);
  EXPECT_GT(Self().Gold(), 0);
  EXPECT_TRUE(Maps().IsMapMyVillage());
  EXPECT_EQ(Carts().GetCartArray().size(), 1u);
  ASSERT_TRUE(Buildings().GetOwnBuilding(BuildingType::PiggyCamp));

  EXPECT_GT(Items().GetTotalMaterialItemCount(), 0);
  EXPECT_GT(Items().GetMaterialItemInventoryEmptySpace(), 0);
  EXPECT_GT(Items().GetProductItemInventoryEmptySpace(), 0);
  EXPECT_GT(Units().GetTotalUnitCount(), 0);
  EXPECT_GT(Units().GetUnitInventoryEmptySpace(), 0);
  // Slot 0 is a valid slot, so zero passes here, unlike in the counts around it.
  EXPECT_GE(Units().GetEmptySlot(), 0);
  EXPECT_GT(Piggies().GetPiggyTotalCount(), 0);
  EXPECT_GT(Piggies().GetBabyPiggyInventoryEmptySpace(), 0);
}

}  // namespace
}  // namespace talvora
