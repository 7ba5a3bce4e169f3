/*
 * Exercises the player's goods, experience, buffs, rewards and purchase history against sample
 * tables and a controlled clock. Gains are first pending and then land in the inventory, so
 * several tests check the amount at both stages. Limits, level-ups and mail are observed through
 * signals as well as through the resulting values. Counters live in the history state, which the
 * goods tests read to see what was gained in total.
 */
#include "client/masterdata/MasterData.hpp"
#include "client/masterdata/tables/FunctionTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/masterdata/tables/SkillTables.hpp"
#include "client/protocol/messages/masterdata/Players.hpp"
#include "client/protocol/messages/records/Battles.hpp"
#include "client/protocol/messages/records/Rewards.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/rules/checks/Room.hpp"
#include "client/state/village/InventoryState.hpp"
#include "tests/client/state/StateTest.hpp"

namespace talvora {
namespace {

using ActionTypes = GameEventSystem::ActionTypes;

class PlayerStateTest : public StateTest {
 protected:
  PlayerState::Player& player() { return Self(); }
  // Reads the total ever acquired from the history, which is separate from the current balance and
  // does not fall when goods are spent.
  std::int64_t gained(Currency currency) {
    return History().GetActionCount(ActionTypes::MONEY_ACQUIRED, static_cast<std::int32_t>(currency));
  }
};

TEST_F(PlayerStateTest, GoodsRespectTheirLimitsAndGainsAreCounted) {
  std::vector<std::int64_t> heard;
  player().OnChangeGem.Add([&](std::int64_t amount) { heard.push_back(amount); });
  // The balance is capped at 99,999,999, and that capped amount is what counts as gained. Lowering
  // it to 99,999,990 afterwards leaves the gain unchanged.
  player().SetGem(100'000'000);
  player().SetGem(99'999'990);
  EXPECT_EQ(gained(Currency::Gem), 99'999'999);
  // There is room for 9 more gems, so 9 of the 50 are granted. They are still pending but already
  // use up the room, so the next call grants 0.
  EXPECT_EQ(player().IncreaseGoodsAsync(Currency::Gem, 50, true), 9);
  EXPECT_EQ(player().IncreaseGoodsAsync(Currency::Gem, 50, true), 0);
  // Asking for 50 raises the balance by just the 9 that were granted.
  player().PendingGoodsToInventory(Currency::Gem, 50);
  EXPECT_EQ(player().Gem(), 99'999'999);
  player().DecreaseGoods(Currency::Gem, -5);
  EXPECT_EQ(player().Gem(), 99'999'999) << "removing a negative amount adds nothing";
  player().DecreaseGoods(Currency::Gem, 100'000'000);
  EXPECT_EQ(player().Gem(), 0);
  // Seven is the number of calls above that set, add, land or remove gems, including those that
  // leave the balance as it was.
  EXPECT_EQ(heard.size(), 7u);
}

TEST_F(PlayerStateTest, BuffsIncreaseExperienceAndEachNewLevelIsSignalled) {
  std::int32_t expBuff = 0;
  // Takes the first experience buff in the table, so the test does not depend on a certain id. If
  // none is found, the id stays 0 and the assertion below ends the test.
  for (std::int32_t id = 1; id < 100'000 && expBuff == 0; ++id)
    if (const auto row = SkillRows().GetBuff(id); row && row->Type == BuffType::PlayerExp) expBuff = id;
  ASSERT_NE(expBuff, 0);
  player().AddBuff(expBuff, Start + 60);
  const std::int64_t percent = player().GetBuffValue01(BuffType::PlayerExp);
  // The buff's value is a percentage of the whole amount, not an extra on top: with 150, 10 points
  // would become 15.
  EXPECT_EQ(player().IncreaseGoodsAsync(Currency::Exp, 10, true), 10 * percent / 100);
  player().PendingGoodsAllToInventory();
  EXPECT_EQ(player().Exp(), 10 * percent / 100) << "the buff isn't applied again when the reward lands";
  // The end time is exclusive: at Start + 60 the buff is already gone.
  pass(60);
  EXPECT_FALSE(player().HasBuff(BuffType::PlayerExp));

  std::vector<std::int32_t> levels;
  PlayerRecords().OnLevelUp.Add([&](std::int32_t level) { levels.push_back(level); });
  player().SetExp(0);
  // The amount fills levels 1 and 2 and leaves 1 point over, so one call raises two levels and
  // signals 2 and 3 separately.
  EXPECT_TRUE(player().IncreaseExp(player().GetExpCapacity(1) + player().GetExpCapacity(2) + 1));
  EXPECT_EQ(levels, (std::vector<std::int32_t>{2, 3}));
  EXPECT_EQ(player().Exp(), 1);

  player().SetLevel(PlayerRows().PlayerSettings()->PlayerLevelMax);
  // At the highest level the experience is refused, and the point left from before stays.
  EXPECT_FALSE(player().IncreaseExp(1'000'000));
  EXPECT_EQ(player().Exp(), 1);
}

TEST_F(PlayerStateTest, APlayerAboveTheLastLevelGainsNoExperience) {
  // Replaces the player settings with a single row, so that the player's level 11 lies above the
  // level 10 it names.
  Master_PlayerSettings settings;
  settings.Data.emplace_back().SettingUserLevel = 10;
  MasterData::Instance().SetPlayerSettingData(settings);
  player().SetLevel(11);
  EXPECT_FALSE(player().IncreaseExp(player().GetExpCapacity(11)));
  EXPECT_EQ(player().Exp(), 0);
}

TEST_F(PlayerStateTest, RewardsGoToTheirInventories) {
  int mails = 0;
  PlayerRecords().OnMailArrived.Add([&] { ++mails; });
  Proto_RewardInfo partly;
  partly.RewardType = static_cast<std::uint8_t>(RewardType::Gold);
  partly.RewardCount = 10;
  // Of the 10 gold, 6 are added to the player at once, and one mail is signalled for the reward.
  partly.InventoryAddCount = 6;
  player().Reward(Rewards(partly));
  EXPECT_EQ(player().Gold(), 6);
  EXPECT_EQ(mails, 1);

  // A reservation credits its reward when it is destroyed, but not after a new entry into the game.
  const Rewards::Reward gold(RewardType::Gold, 0, 10);
  // The returned reservation is not kept, so it is destroyed at the end of this statement and its
  // 10 gold are added to the 6.
  player().Reserve(gold, true, true);
  EXPECT_EQ(player().Gold(), 16);
  // A named reservation stays open. Init then resets the gold to 0, and the later commit must not
  // credit the new entry with the old reward.
  const Reservation flying = player().Reserve(gold, true, true);
  EXPECT_EQ(flying.Amount(), 10);
  GameData::Instance().Init();
  flying.Commit();
  EXPECT_EQ(player().Gold(), 0);
}

TEST_F(PlayerStateTest, ChecksWhetherThereIsRoomForRewards) {
  const std::int32_t material = ItemRows().GetMaterialItemList().front();
  auto& items = Items();
  // Leaves exactly 3 places in the storage, so 3 more items fit and 5 do not, unless they are
  // pushed.
  items.AddItem(material, items.GetMaterialItemInventorySize() - 3, 0, true);
  const std::int32_t buff = FunctionRows().GetFunction(3)->BuffId;
  // With 30 days left the buff cannot be extended. One second later it can, as the last check
  // shows.
  player().AddBuff(buff, Start + 30 * 86400);

  // An empty expected verdict means there is room. Otherwise it holds the reason and, where given,
  // the id of the currency or inventory that is full.
  struct Case {
    RewardType Type;
    std::int32_t Id;
    std::int32_t Count;
    bool IsPush;
    Verdict Expected;
  };
  using enum Verdict::Reason;
  constexpr auto Hearts = static_cast<std::int32_t>(Currency::FriendPoint);
  constexpr auto Birds = static_cast<std::int32_t>(InventoryType::Unit);
  for (const Case& c :
       {Case{RewardType::Item, material, 5, false, {Room}}, Case{RewardType::Item, material, 5, true, {}},
        Case{RewardType::Item, material, 3, false, {}},
        Case{RewardType::FriendPoint, 0, 1001, false, {AtLimit, Hearts}},
        Case{RewardType::PiggyDropTable, 0, 1, false, {}}, Case{RewardType::Unit, 1, 100'000, false, {Room, Birds}},
        Case{RewardType::Deco, 13001, 1000, false, {Room, static_cast<std::int32_t>(InventoryType::Deco)}},
        Case{RewardType::Buff, buff, 1, false, {AtLimit}}}) {
    const Verdict verdict = Actions::HasRoomFor({c.Type, c.Id, c.Count}, c.IsPush);
    // Reason and id are compared together, and the reward type is printed to tell which case
    // failed.
    EXPECT_EQ(std::pair(verdict.Why, verdict.Id), std::pair(c.Expected.Why, c.Expected.Id)) << static_cast<int>(c.Type);
  }
  pass(1);
  EXPECT_TRUE(Actions::HasRoomFor({RewardType::Buff, buff, 1}));
}

TEST_F(PlayerStateTest, CountsPurchasesAndPaidFunctionsByGameLocalDay) {
  const DateTime now = Timer::GetUtcDateTime();
  const auto sinceMidnight = std::chrono::seconds(Timer::GetLocalSecTimeOfDay());
  // Subtracting the local time of day from now gives local midnight. A purchase one second before
  // it belongs to yesterday and one exactly at midnight to today, hence 2 in total but 1 today.
  History().AddShopPurchaseInfo(7, now - sinceMidnight - std::chrono::seconds(1));
  History().AddShopPurchaseInfo(7, now - sinceMidnight);
  EXPECT_EQ(History().GetShopPurchaseInfoCount(7), 2);
  EXPECT_EQ(History().GetShopPurchaseInfoTodayCount(7), 1);
  EXPECT_EQ(History().GetShopPurchaseInfoLastTime(7), now - sinceMidnight);
  // An item that was never bought has the default time.
  EXPECT_EQ(History().GetShopPurchaseInfoLastTime(8), DateTime{});

  auto& functions = History().GetFunctionManager();
  // Starts with 2 uses on the day of Start, so another use on that day makes 3.
  functions.SetFunctionData(1, 2, Start);
  EXPECT_EQ(functions.GetFunctionPriceType01UseCount(1), 2);
  functions.IncreaseFunctionPriceType01UseCount(1, Start);
  EXPECT_EQ(functions.GetFunctionPriceType01UseCount(1), 3);
  pass(30 * 86400);  // the same day of the next month
  EXPECT_EQ(functions.GetFunctionPriceType01UseCount(1), 0);
}

}  // namespace
}  // namespace talvora
