#include "client/state/GameData.hpp"
#include "client/state/GameDataManager.hpp"
#include "tests/peers/player/PlayerServerTest.hpp"

namespace talvora {
namespace {

using BuildingType = BuildingTables::Building::BuildingType;

class GameStartTest : public PlayerServerTest {
 protected:
  GameData& enter() {
    const SampleWorld world = SampleWorld::load(Settings().World);
    MasterData::Instance().Load([&](std::string_view name) { return world.table(name); });
    bool isReady = false;
    GameDataManager::Instance().Init([&] { isReady = true; });
    client.StepUntil([&] { return isReady; });
    return GameData::Instance();
  }
};

TEST_F(GameStartTest, ANewPlayerHasHisVillageWithRoomForWhatHeOwns) {
  GameData& data = enter();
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
