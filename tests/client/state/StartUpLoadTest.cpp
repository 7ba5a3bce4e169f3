#include "client/masterdata/MasterDataPlayer.hpp"
#include "client/state/StartUpLoad.hpp"
#include "client/state/trade/MarketManager.hpp"
#include "tests/client/state/GrownPlayer.hpp"
#include "tests/client/state/StateTest.hpp"

namespace talvora {
namespace {

using ActionTypes = GameEventSystem::ActionTypes;
using BuildingType = BuildingTables::Building::BuildingType;

class StartUpLoadTest : public StateTest {
 protected:
  void load(const GrownPlayer& player) {
    data().Init();
    const auto answers = player.Answers();
    ASSERT_EQ(StartUpRows().size(), answers.size());
    for (std::size_t row = 0; row < answers.size(); ++row) StartUpRows()[row].Apply(data(), *answers[row]);
  }
};

TEST_F(StartUpLoadTest, FillsTheWholeStateInOrder) {
  GrownPlayer player(60, 5, 3);
  load(player);
  EXPECT_EQ(data().PlayerData().Level(), 20);
  EXPECT_EQ(data().PlayerData().Gold(), 5000);
  EXPECT_EQ(data().GetMapInfoManager().GetCurrentMapId(), GrownPlayer::MapId);
  EXPECT_EQ(data().GetMapInfoManager().GetMapInfo(GrownPlayer::MapId).GetCartPosition(), Vec3(1, 2, 3));
  ASSERT_TRUE(data().GetCart()) << "the cart that the first answer names";
  EXPECT_EQ(data().GetCart()->Id, GrownPlayer::CartId);
  EXPECT_EQ(data().GetCart()->GetLoadedItemCount(10'000), GrownPlayer::CartId);

  EXPECT_EQ(data().GetItemManager().GetTotalMaterialItemCount(), 25) << "also beyond the size of the storage";
  const std::int32_t piggy = player.Piggies.MakeList.front().PiggyId;
  EXPECT_EQ(data().GetPiggyManager().GetPiggyCount(piggy), 3);
  EXPECT_EQ(data().GetPiggyManager().GetPiggy(piggy)->GetLevel(), 2);
  EXPECT_EQ(data().GetPiggyManager().GetPiggyGrowUpIdList(), (std::vector<std::int32_t>{7}));
  EXPECT_EQ(data().GetUnitManager().GetUnitCount(1), 10);
  EXPECT_EQ(data().GetUnitManager().GetUnitCoolTime(1),
            double{GrownPlayer::Now} + MasterData::Instance().GetUnitUpgrade(1, 2)->GetCooltime())
      << "by the level that an earlier answer has brought";
  EXPECT_EQ(data().GetShopPurchaseInfoCount(7), 1);
  EXPECT_TRUE(data().GetRewardData(5));
  EXPECT_EQ(data().GetActionCount(ActionTypes::CRAFT, 1), 6) << "the later record counts";
  EXPECT_EQ(data().Friends().size(), 3u);
  const auto achievements = data().GetAchievements(GameData::AchievementType::Permanently);
  ASSERT_FALSE(achievements.empty());
  EXPECT_TRUE(achievements.front()->isCompleted()) << "he has reached a few levels";
  EXPECT_EQ(MasterData::Instance().Player().Level(), 20u) << "the tables know him, too";

  load(player);
  EXPECT_EQ(data().GetItemManager().GetTotalMaterialItemCount(), 25) << "nothing is counted twice after a new entry";
  EXPECT_EQ(data().GetCartArray().size(), 5u);
}

TEST_F(StartUpLoadTest, RefusesWhatTheServerCannotMean) {
  GrownPlayer player(60, 1, 1);
  player.User.Gold = -1;
  player.User.WorldIndex = 12'345;
  const std::uint16_t factory = static_cast<std::uint16_t>(data().GetOwnBuilding(BuildingType::Factory)->UniqueId);
  for (const int slot : {0, 9, 255}) {
    player.ItemMaking.ItemMakeList.push_back(MakeRecord<Proto_ItemMake>(slot, factory, 1, 20'000, 1, GrownPlayer::Now));
    player.UnitMaking.UnitMakeList.push_back(MakeRecord<Proto_UnitMake>(slot, 1, 1, GrownPlayer::Now, 1));
  }
  for (const std::int32_t none : {0, 9999}) {
    player.Market.MarketId = none;
    load(player);
    EXPECT_FALSE(MarketManager::Instance().IsOpened());
  }
  EXPECT_EQ(data().PlayerData().Gold(), 0);
  EXPECT_TRUE(data().GetMapInfoManager().IsMapMyVillage());
  EXPECT_EQ(data().GetItemManager().GetItemMakeList(factory).Count(), 1);
  EXPECT_TRUE(data().GetUnitManager().GetUnitMakeInfo(0));
}

}  // namespace
}  // namespace talvora
