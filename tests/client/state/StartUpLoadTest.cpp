/*
 * Applies a full set of start-up answers to the game state, row by row, and checks what the many
 * parts of the state hold afterwards. A sample player produces the answers, which a test may alter
 * before loading. The order of the rows matters, because later answers build on values from
 * earlier ones. Loading starts from a reset state, so it can be repeated.
 */
#include "client/masterdata/MasterDataPlayer.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/state/StartUpLoad.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/AchievementState.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/state/trade/MarketManager.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/state/village/UnitState.hpp"
#include "tests/client/state/GrownPlayer.hpp"
#include "tests/client/state/StateTest.hpp"

namespace talvora {
namespace {

using ActionTypes = GameEventSystem::ActionTypes;

class StartUpLoadTest : public StateTest {
 protected:
  // Answers and rows are paired by index, so their numbers must match before the loop. A failed
  // assertion leaves just this helper, not the test that called it.
  void load(const GrownPlayer& player) {
    GameData::Instance().Init();
    const auto answers = player.Answers();
    ASSERT_EQ(StartUpRows().size(), answers.size());
    for (std::size_t row = 0; row < answers.size(); ++row)
      StartUpRows()[row].Apply(GameData::Instance(), *answers[row]);
  }
};

TEST_F(StartUpLoadTest, FillsTheWholeStateInOrder) {
  // The 5 and the 3 return below as the number of carts and of friends.
  GrownPlayer player(60, 5, 3);
  load(player);
  EXPECT_EQ(Self().Level(), 20);
  EXPECT_EQ(Self().Gold(), 5000);
  EXPECT_EQ(Maps().GetCurrentMapId(), GrownPlayer::MapId);
  EXPECT_EQ(Maps().GetMapInfo(GrownPlayer::MapId).GetCartPosition(), Vec3(1, 2, 3));
  ASSERT_TRUE(Carts().GetCart()) << "the cart whose id is in the first answer";
  EXPECT_EQ(Carts().GetCart()->Id, GrownPlayer::CartId);
  // The sample cart carries as many items as its id, so the amount also shows that the load
  // belongs to the right cart.
  EXPECT_EQ(Carts().GetCart()->GetLoadedItemCount(10'000), GrownPlayer::CartId);

  EXPECT_EQ(Items().GetTotalMaterialItemCount(), 25) << "even if it exceeds the size of the storage";
  const std::int32_t piggy = player.Piggies.MakeList.front().PiggyId;
  EXPECT_EQ(Piggies().GetPiggyCount(piggy), 3);
  EXPECT_EQ(Piggies().GetPiggy(piggy)->GetLevel(), 2);
  EXPECT_EQ(Piggies().GetPiggyGrowUpIdList(), (std::vector<std::int32_t>{7}));
  EXPECT_EQ(Units().GetUnitCount(1), 10);
  // The cooldown is that of upgrade level 2, so the unit's level must be known before its cooldown
  // is worked out.
  EXPECT_EQ(Units().GetUnitCoolTime(1), double{GrownPlayer::Now} + UnitRows().GetUnitUpgrade(1, 2)->GetCooltime())
      << "uses the level from an earlier answer";
  EXPECT_EQ(History().GetShopPurchaseInfoCount(7), 1);
  EXPECT_TRUE(PlayerRecords().GetRewardData(5));
  EXPECT_EQ(History().GetActionCount(ActionTypes::CRAFT, 1), 6) << "the later record replaces the earlier one";
  EXPECT_EQ(Friends().All().size(), 3u);
  const auto achievements = Achievements().GetAchievements(AchievementType::Permanently);
  ASSERT_FALSE(achievements.empty());
  EXPECT_TRUE(achievements.front()->isCompleted()) << "the player has reached a few levels";
  // The master data keeps its own view of the player, separate from Self, and both must receive
  // the level.
  EXPECT_EQ(CurrentPlayer().Level(), 20u) << "the tables use the player's level, too";

  load(player);
  EXPECT_EQ(Items().GetTotalMaterialItemCount(), 25) << "loading again must not count anything twice";
  EXPECT_EQ(Carts().GetCartArray().size(), 5u);
}

TEST_F(StartUpLoadTest, RejectsInvalidResponses) {
  GrownPlayer player(60, 1, 1);
  player.User.Gold = -1;
  player.User.WorldIndex = 12'345;
  // Read before load resets the state. The item records below refer to the factory by this id.
  const std::uint16_t factory = static_cast<std::uint16_t>(Buildings().GetOwnBuilding(BuildingType::Factory)->UniqueId);
  // Slot 0 is valid, while 9 and 255 are out of range. Of the three item records just one may
  // remain, and the unit in slot 0 must be kept.
  for (const int slot : {0, 9, 255}) {
    player.ItemMaking.ItemMakeList.push_back(MakeRecord<Proto_ItemMake>(slot, factory, 1, 20'000, 1, GrownPlayer::Now));
    player.UnitMaking.UnitMakeList.push_back(MakeRecord<Proto_UnitMake>(slot, 1, 1, GrownPlayer::Now, 1));
  }
  // Neither 0 nor an unknown id may open a market. The whole state is loaded for each, and the
  // checks after the loop see the second load.
  for (const std::int32_t none : {0, 9999}) {
    player.Market.MarketId = none;
    load(player);
    EXPECT_FALSE(MarketManager::Instance().IsOpened());
  }
  // The negative gold becomes 0, and the unknown world index leaves the player in the own village.
  EXPECT_EQ(Self().Gold(), 0);
  EXPECT_TRUE(Maps().IsMapMyVillage());
  EXPECT_EQ(Items().GetItemMakeList(factory).Count(), 1);
  EXPECT_TRUE(Units().GetUnitMakeInfo(0));
}

}  // namespace
}  // namespace talvora
