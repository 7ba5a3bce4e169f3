#include "client/actions/social/Claims.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/protocol/messages/community/Friends.hpp"
#include "client/protocol/messages/community/Notices.hpp"
#include "client/protocol/messages/community/VillageVisits.hpp"
#include "client/protocol/messages/gameplay/Carts.hpp"
#include "client/protocol/messages/gameplay/Market.hpp"
#include "client/protocol/messages/gameplay/Shop.hpp"
#include "client/state/GameState.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/state/trade/MarketManager.hpp"
#include "tests/peers/player/ThreePlayers.hpp"

namespace talvora {
namespace {

using namespace std::chrono_literals;

class NewDayTest : public ThreePlayers {
 protected:
  static constexpr std::int32_t SackOfTimber = 205, CakeBox = 210, Hurry = 1;

  static std::int32_t LeftInShop(std::int32_t item) { return MarketRows().GetShopItem(item)->GetBuyTypeRemainCount(); }

  // Uses up some of Ann's daily and weekly limits.
  void SpendTheDay() {
    ann.Change([&](PlayerRecord& player) {
      player.User.Level = 10;
      player.User.Gold = player.User.Gem = 1000;
      Proto_FunctionPriceValue& used = player.Functions.Values.emplace_back();
      used.FunctionId = Hurry;
      used.PriceUseCount = 2;
      used.LastUseTime = static_cast<std::int32_t>(peers.Game().Now());
    });
    ann.BecomeMutualWith(ben);
    ann.Do<AddFriendRequest>(cora.Id);
    ann.Do<RemoveFriendRequest>(cora.Id);
    ann.Do<TownSendGemRequest>(ben.Id);
    ann.Do<GetFriendPointRequest>(ben.Id);
    ben.Do<TownSendGemRequest>(ann.Id);
    ann.Do(AttendanceRequest());
    ann.Do(MarketCreateRequest());
    for (const std::int32_t item : {SackOfTimber, CakeBox}) {
      ShopPurchaseRequest purchase;
      purchase.Id = item;
      ann.Do(purchase);
    }
  }

  std::map<std::string, std::int64_t> WhatTheClientShows() const {
    const auto friendOfHers = Friends().GetFriend(ben.Id);
    return {{"offers of the day", LeftInShop(SackOfTimber)},
            {"offers of the week", LeftInShop(CakeBox)},
            {"markets opened", MarketManager::Instance().GetTodayNormalOpenCount()},
            {"uses at the first price", History().GetFunctionManager().GetFunctionPriceType01UseCount(Hurry)},
            {"a present taken", Actions::HasAttendedToday()},
            {"gems for friends", Friends().TodayGemCount},
            {"points for friends", Friends().TodayFPCount},
            {"friends to part from", Friends().TodayDelFriendCount},
            {"a friend takes a gem", friendOfHers->IsCanSendGem},
            {"a friend takes points", friendOfHers->IsCanReceive()},
            {"gems given today", Friends().FriendReceiveGem().TodaySendCount}};
  }
};

TEST_F(NewDayTest, LimitsResetAtMidnightWithoutARestart) {
  Pass(4 * 24h + 11h + 50min);  // Sunday, ten minutes before midnight
  SpendTheDay();
  StartGame();
  game->Await(GameDataManager::Instance().RequestTownRecvGemList());
  const auto before = WhatTheClientShows();
  int days = 0;
  Game().OnNewDay.Add([&] { ++days; });
  Pass(11min);
  game->StepUntil([&] { return days == 1 && game->Network().IsIdle(); }, 0.1f);
  const auto after = WhatTheClientShows();

  StartGame();
  game->Await(GameDataManager::Instance().RequestTownRecvGemList());
  for (const auto& [what, count] : WhatTheClientShows()) {
    EXPECT_EQ(after.at(what), count) << what;
    EXPECT_NE(before.at(what), count) << what << " should be reset";
  }
  EXPECT_EQ(Friends().FriendReceiveGem().GetReceiveCount(), 1) << "Ben's gem waits until Ann collects it";
}

TEST_F(NewDayTest, AFunctionsFirstPriceIsAvailableAgainEachDay) {
  ann.Change([](PlayerRecord& player) { player.User.Gold = 1000; });
  FunctionUseRequest tailWind;
  tailWind.FunctionId = 3;
  tailWind.PriceType = 1;
  const auto use = [&] {
    tailWind.Time = static_cast<std::int32_t>(peers.Game().Now());
    return NetworkResultCode{ResultCodeOf(*ann.Post(tailWind))};
  };
  for (int times = 0; times < 3; ++times) EXPECT_EQ(use(), NetworkResultCode{});
  EXPECT_EQ(use(), NetworkResultCode::MAX_REACHED);
  Pass(24h);
  EXPECT_EQ(use(), NetworkResultCode{});
}

}  // namespace
}  // namespace talvora
