#include "tests/peers/player/PlayerServerTest.hpp"

namespace talvora {
namespace {

using BuildingType = BuildingTables::Building::BuildingType;

class GameStartTest : public PlayerServerTest {};

TEST_F(GameStartTest, ANewPlayerHasHisVillageWithRoomForWhatHeOwns) {
  GameData& data = EnterGame();
  EXPECT_EQ(data.PlayerData().MemberId, Member);
  EXPECT_GT(data.PlayerData().Gold(), 0);
  EXPECT_TRUE(data.GetMapInfoManager().IsMapMyVillage());
  EXPECT_EQ(data.GetCartArray().size(), 1u);
  ASSERT_TRUE(data.GetOwnBuilding(BuildingType::PiggyCamp));

  EXPECT_GT(data.GetItemManager().GetTotalMaterialItemCount(), 0);
  EXPECT_GT(data.GetItemManager().GetMaterialItemInventoryEmptySpace(), 0);
  EXPECT_GT(data.GetItemManager().GetProductItemInventoryEmptySpace(), 0);
  EXPECT_GT(data.GetUnitManager().GetTotalUnitCount(), 0);
  EXPECT_GT(data.GetUnitManager().GetUnitInventoryEmptySpace(), 0);
  EXPECT_GE(data.GetUnitManager().GetEmptySlot(), 0);
  EXPECT_GT(data.GetPiggyManager().GetPiggyTotalCount(), 0);
  EXPECT_GT(data.GetPiggyManager().GetBabyPiggyInventoryEmptySpace(), 0);
}

}  // namespace
}  // namespace talvora
