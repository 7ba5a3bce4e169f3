/*
 * Opens a free market in the village and checks its prices, popups, closing and settlement. The
 * clock stands still unless a test advances it, so that the seconds until the next prices and the
 * closing time are exact. Several tests refuse or delay an answer and check that the market can
 * continue afterwards.
 */
#include "client/actions/trade/Market.hpp"
#include "client/actions/trade/Shop.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/trade/MarketManager.hpp"
#include "client/ui/commerce/market/UIMarket.hpp"
#include "client/ui/commerce/market/UIMarketResultPopup.hpp"
#include "client/ui/commerce/market/entry/UIMarketCreatePopup.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "peers/host/Peers.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {
namespace {

using namespace std::chrono_literals;

// Both limits belong to the steep side: 1150 and 850 are exactly 15 percent away from 1000, while
// 1149 and 851 fall just short.
TEST(PriceTrendTest, IsSteepFromFifteenPercent) {
  using enum PriceTrend::Way;
  const struct {
    std::int64_t Price, Before;
    PriceTrend Trend;
  } cases[]{{1149, 1000, {Up, false}},
            {1150, 1000, {Up, true}},
            {851, 1000, {Down, false}},
            {850, 1000, {Down, true}},
            {90, 90, {Level, false}}};
  for (const auto& each : cases) EXPECT_EQ(PriceTrend::OfProfit(each.Price, each.Before), each.Trend) << each.Price;
}

// A free market in the village. It is open for ten minutes, and the prices change every twenty seconds.
class MarketTest : public GameFixture {
 protected:
  static constexpr std::int32_t Spoon = 20001;

  void SetUp() override {
    Servers().PrepareNextPlayer("like settled\nneighbours quiet\nitem Market_Pass 0\n");
    Enter();
    Until("ButtonBuilding");
    // Must stop before the market opens, otherwise the time spent waiting for screens would count
    // towards the price changes.
    simulation.IsClockStopped = true;
    const auto opened = Actions::OpenMarket();
    Until([&] { return !opened.running(); });
  }
  void Show() {
    Destinations::Find<IMarketScreen>("UIMarket")->OpenMarket();
    Until("Goods/Item_Wooden_Spoon");
  }
  std::string TextAt(const std::string& path) { return Player().screenReader().find(path)->get<Text>()->text(); }
  static MarketManager& Markets() { return MarketManager::Instance(); }
  static std::uint64_t SecondsToNewPrices() {
    return UIMarket::Find()->object().getInChildren<UIMarketTrade>()->GetPriceChangeRemainTime();
  }
};

TEST_F(MarketTest, PricesChangeByTheMarketsClock) {
  // Moves the clock to 50 seconds after the opening. Prices change at 40 and 60 seconds, so 10 are
  // left, and the remaining 9 minutes 10 seconds are shown as 10 minutes.
  simulation.AdvanceClock(50s + std::chrono::seconds(Markets().Get()->GetOpenTime()) -
                          std::chrono::seconds(Timer::Now()));
  Show();
  EXPECT_EQ(SecondsToNewPrices(), 10u);
  EXPECT_EQ(TextAt("UIMarket/CloseTime"), "Closes in 10 minutes");

  Markets().Pause();
  simulation.AdvanceClock(30s);
  Wait(0.2);
  Markets().Resume();
  EXPECT_EQ(SecondsToNewPrices(), 10u);

  simulation.AdvanceClock(80s);  // misses several price changes
  // The countdown stays at zero for two frames and then starts with a full 20 seconds, instead of
  // catching up on the changes it missed.
  for (const std::uint64_t seconds : {0u, 0u, 20u}) {
    simulation.Frame();
    EXPECT_EQ(SecondsToNewPrices(), seconds);
  }
  // The market has now run for 50 + 80 + 441 = 571 seconds and has 29 left, shown as 1 minute.
  // With the 30 paused seconds it would already be closed.
  simulation.AdvanceClock(441s);
  simulation.Frame();
  EXPECT_EQ(TextAt("UIMarket/CloseTime"), "Closes in 1 minute");
}

TEST_F(MarketTest, QuantityIsLimitedByGoldAndNewPricesDoNotChangeASentRequest) {
  Show();
  auto& spoon = *Markets().Get()->GetMarketItem(Spoon);
  PlayerState::Player& player = Self();
  player.SetGold(spoon.GetCurrentPrice() - 1);
  Tap("Goods/Item_Wooden_Spoon");
  Tap("BuyPopup/Max");
  EXPECT_EQ(TextAt("BuyPopup/Sum/Count"), "0");

  player.SetGold(spoon.GetCurrentPrice() * 3);
  Tap("BuyPopup/Max");
  // Delays the answer so that the price can change while the purchase of three is on its way.
  simulation.CurrentDevice().SetLatency(1);
  Tap("BuyPopup/ButtonBuy");
  // At twice the price, gold for three spoons pays for one, which the popup must show, but the
  // sent request still buys three.
  spoon.ChangePriceData(spoon.GetCount(), 1, spoon.GetCurrentPrice() * 2, MarketState::PriceEvent::None);
  Player().screenReader().find("BuyPopup")->get<UIMarketTradeBuyItemPopup>()->UpdateData();
  EXPECT_EQ(TextAt("BuyPopup/Sum/Count"), "1");
  Until("Held/Item_Wooden_Spoon");
  EXPECT_EQ(spoon.GetPurchaseCount(), 3u);
}

TEST_F(MarketTest, ClosingMarketClosesItsPromptAndARefusedResultCanBeFetchedAgain) {
  Show();
  Tap("Goods/Item_Trout_Skewer");
  Until("UICommonPopup");
  Refuse("MarketResultRequest");
  simulation.AdvanceClock(11min);
  Wait(0.5);
  EXPECT_FALSE(IsShown("UICommonPopup"));
  // This is another popup, the notice about the refused result; the goods prompt closed together
  // with the market.
  Tap("UICommonPopup/Confirm");
  EXPECT_TRUE(Markets().IsMarketRewardExist());

  Until("ButtonBuilding");
  Destinations::Find<IMarketScreen>("UIMarket")->OpenMarketResult(true, {});
  Until("Better luck next time. Whatever was left has been sold.");
  EXPECT_EQ(Self().Gem(), 150);
  Agree();
}

TEST_F(MarketTest, PendingGoldFromTheShopIsCreditedOnceAfterTheMarketResult) {
  constexpr std::int32_t GoldPurse = 201;
  const auto bought = Actions::BuyInShop(GoldPurse);
  simulation.AdvanceClock(11min);
  Until([&] { return !bought.running() && Markets().IsMarketRewardExist(); });
  const auto settled = Actions::FetchMarketResult();
  Until([&] { return !settled.running(); });
  // The purse's 1,000 gold is added to 12,000. If the market result had already included it and
  // Commit() added it again, there would be 14,000.
  bought.value()->Token.Commit();
  EXPECT_EQ(Self().Gold(), 13'000);
}

TEST_F(MarketTest, MarketPopupsShowTheirNumbersAndCallBackOnce) {
  std::string heard;
  const Action<> no{NoOwner, [&] { heard += "no "; }}, yes{NoOwner, [&] { heard += "yes "; }};
  UIMarketCreatePopup::Open().Init(no, yes);
  EXPECT_TRUE(TextAt("UIMarketCreatePopup/Count").starts_with("<color=#FFFF00>1</color> / "));
  Tap("UIMarketCreatePopup/ButtonCancel");
  Wait(1);
  UIMarketCreateWithItemPopup::Open().Init(no, yes);
  Tap("UIMarketCreateWithItemPopup/ButtonConfirm");
  Wait(1);
  EXPECT_EQ(heard, "no yes ");

  // An income of zero shows the consolation text, an income of 1 doesn't, and both call back once.
  for (const std::int64_t income : {1, 0}) {
    Markets().SetMarketReward(income, 0);
    UIMarketResultPopup::Open().Init(false, yes);
    EXPECT_EQ(IsShown("Better luck next time. Whatever was left has been sold."), income == 0);
    Tap("UIMarketResultPopup/ButtonConfirm");
    Wait(1);
  }
  EXPECT_EQ(heard, "no yes yes yes ");
}

TEST_F(MarketTest, GoodsAreFetchedAgainWithTheNextPrices) {
  Refuse("MarketDataRequest");
  Destinations::Find<IMarketScreen>("UIMarket")->OpenMarket();
  Tap("UICommonPopup/Confirm");
  EXPECT_FALSE(IsShown("Goods/Item_Wooden_Spoon"));
  // Jumps exactly to the next price change, which fetches the goods again without reopening the
  // screen.
  simulation.AdvanceClock(std::chrono::seconds(SecondsToNewPrices()));
  Until("Goods/Item_Wooden_Spoon");
}

TEST_F(MarketTest, TutorialMarketResumesAfterAFailedFetch) {
  Markets().OpenMarket(MarketRows().GetLastMarketOpenId(), Timer::GetUnixTime());
  Refuse("MarketDataRequest");
  Destinations::Find<IMarketScreen>("UIMarket")->OpenMarket();
  EXPECT_TRUE(Markets().IsPaused());
  Tap("UICommonPopup/Confirm");
  EXPECT_FALSE(Markets().IsPaused());
}

}  // namespace
}  // namespace talvora
