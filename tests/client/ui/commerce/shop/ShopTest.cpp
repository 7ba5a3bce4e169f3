/*
 * Buys gems, gold and a pack through the shop and checks that what was paid for arrives exactly
 * once, even if the game is killed, a request is refused or an answer is lost. A purchase with
 * real money passes through the platform's dialog, then the game claims the delivery from the
 * server and credits the goods; the tests interrupt this path at different points. The server's
 * purchase log and the recorded platform calls serve as evidence besides the player's balance.
 */
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/sdk/cloud/SDKTest.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/commerce/shop/UIShop.hpp"
#include "client/ui/commerce/shop/popups/UIShopBuyPopup.hpp"
#include "client/ui/commerce/shop/purchase/RequestItemDelivery.hpp"
#include "client/ui/commerce/shop/purchase/ShopItemBuy.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "peers/handlers/trade/PurchaseLog.hpp"
#include "peers/host/Peers.hpp"
#include "peers/platform/recorder/CallRecorder.hpp"
#include "tests/support/TestPaths.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {
namespace {

constexpr std::int32_t GemPinch = 101, GoldPurse = 201, SettlerPack = 301;
// StartGems must match the gems in SetUp()'s script, since the expected balances are calculated
// from it.
constexpr std::int64_t StartGems = 100, Pinch = 60;

class ShopTest : public GameFixture {
 protected:
  void SetUp() override {
    Servers().PrepareNextPlayer("like new\nlevel 4\ntutorial over\nneighbours quiet\ngems 100\ngold 0\n");
    simulation.CurrentDevice().CloudPrograms = TestPaths::Programs();
    Enter();
  }
  // Restarts the game. Returns true if the player received an earlier purchase at the start.
  bool KillAndReturn() {
    // The game starts again with the same servers, so what they granted before the kill is still
    // there when the player enters.
    simulation.CurrentDevice().Kill();
    simulation.CurrentDevice().Start(Servers());
    Enter();
    return RequestItemDelivery::Instance().RewardItems().Count() > 0;
  }
  void Buy(std::int32_t id) {
    UIShopBuyPopup::Open().Init(id);
    Tap("UIShopBuyPopup/ButtonBuy");
  }
  // The log belongs to the player's session on the server, so it is copied out there and the
  // result doesn't follow later purchases.
  MorvalePurchaseLog ServersLog() {
    MorvalePurchaseLog log;
    Servers().Game().RunAs(Self().MemberId, [&](Session& session) { log = session.State<PurchaseLog>().Data; });
    return log;
  }
  static std::int64_t Gems() { return Self().Gem(); }
  static std::int64_t Gold() { return Self().Gold(); }
  static std::ptrdiff_t Reported(std::string_view part) {
    return std::ranges::count_if(CallRecorder::Instance().Calls,
                                 [&](const std::string& call) { return call.find(part) != call.npos; });
  }
};

// Kills the game at three points: right after the payment, while the platform is being asked, and
// after the server's grant. The gems must go from 100 to 220, 280 and 340, because the first
// purchase counts double and each round adds 60.
TEST_F(ShopTest, PaidPurchaseIsDeliveredOnceWhereverTheGameIsKilled) {
  const auto isAsking = [] { return RequestItemDelivery::Instance().IsWaitResponse(); };
  std::size_t paid = 0;
  const auto isGranted = [&] { return ServersLog().infos.size() == paid; };
  const std::pair<const char*, std::function<bool()>> steps[]{
      {"paid", [] { return true; }}, {"the platform is asked", isAsking}, {"the server has granted it", isGranted}};
  std::int64_t expected = StartGems + Pinch;  // the first purchase grants double gems
  for (const auto& step : steps) {
    SCOPED_TRACE(step.first);
    Buy(GemPinch);
    Until("UIPlatformDialog");
    Player().waitForTapPoint("UIPlatformDialog/ButtonYes");
    Player().screenReader().find("UIPlatformDialog/ButtonYes")->get<Button>()->click();
    // Counted before the wait, because isGranted compares this number with the server's log, which
    // would otherwise match without the new purchase.
    ++paid;
    Until(step.second);
    ASSERT_FALSE(IsShown("UIShopRewardPopup"));
    // Read before the kill. If the server has granted the purchase, the gems are already in the
    // player's data at the next start and no delivery is left to receive; in the earlier steps the
    // game must claim it then.
    const bool wasGranted = isGranted();
    ASSERT_EQ(wasGranted, &step == std::end(steps) - 1);
    EXPECT_EQ(KillAndReturn(), !wasGranted);
    EXPECT_EQ(Gems(), expected += Pinch);
  }

  // Make a complete purchase, and another one that isn't paid.
  Buy(GemPinch);
  Tap("UIPlatformDialog/ButtonYes");
  Tap("UIShopRewardPopup/ButtonConfirm");
  Wait(1);
  Buy(GemPinch);
  Until("UIPlatformDialog");
  EXPECT_FALSE(KillAndReturn());
  EXPECT_EQ(Gems(), expected + Pinch);

  const auto undelivered = RequestItemDelivery::Instance().KIVORequestItemDelivery(false);
  Until([&] { return !undelivered.running(); });
  EXPECT_FALSE(RequestItemDelivery::Instance().HasItemDelivery()) << "all deliveries were confirmed to the platform";
}

TEST_F(ShopTest, RefusedClaimIsDeliveredWithTheNextPurchase) {
  Refuse("ItemDeliveryRequest");
  Buy(GemPinch);
  Tap("UIPlatformDialog/ButtonYes");
  Tap("UICommonPopup/Confirm");
  EXPECT_EQ(Gems(), StartGems);
  EXPECT_TRUE(Self().IsFirstIAP());

  Wait(1);
  Buy(GemPinch);
  Tap("UIPlatformDialog/ButtonYes");
  Until("UIShopRewardPopup");
  // The second purchase brings both: 120 for the doubled first one and 60 for its own, so 100
  // becomes 280.
  EXPECT_EQ(Gems(), StartGems + 3 * Pinch);
  Agree();
}

TEST_F(ShopTest, LostAnswersChargeAndDeliverOnce) {
  for (const char* request : {"ShopPurchaseRequest", "ItemDeliveryRequest"})
    Servers().Game().Faults.Add({.What = Fault::Kind::Drop, .Request = request});
  Buy(GoldPurse);
  Tap("UIShopRewardPopup/ButtonConfirm");
  Wait(1);
  Buy(GemPinch);
  Tap("UIPlatformDialog/ButtonYes");
  Until("UIShopRewardPopup");
  EXPECT_EQ(Gold(), 1000);
  // The purse costs 10 gems and the doubled first pinch brings 120, which makes 210. Charging or
  // delivering twice after the lost answers would give another number.
  EXPECT_EQ(Gems(), StartGems - 10 + 2 * Pinch);
  Agree();
}

TEST_F(ShopTest, ClaimContainsTheCloudTokenButTheServerDoesNotStoreIt) {
  MorvalePurchaseLog sent;
  // Keeps a copy of the claim as it reaches the server, for comparison with what the log stores of
  // it.
  Servers().Game().SetBatchHook([&](std::int64_t, const std::vector<MessagePtr>& requests) {
    for (const MessagePtr& request : requests)
      if (const auto* claim = XDR::As<ItemDeliveryRequest>(*request)) sent = claim->log;
  });
  Buy(GemPinch);
  Tap("UIPlatformDialog/ButtonYes");
  Until("UIShopRewardPopup");
  EXPECT_NE(sent.userToken, "");
  EXPECT_EQ(sent.userToken, SDKTest::AccessToken());

  const MorvalePurchaseLog kept = ServersLog();
  EXPECT_NE(kept.appEnv, "");
  EXPECT_EQ(kept.appEnv, SDKTest::EncodedAppEnv());
  EXPECT_EQ(kept.clientBundleId, "com.halvarn.talvora");
  EXPECT_EQ(kept.provider, "GooglePlay");
  EXPECT_EQ(kept.userToken, "");
  ASSERT_EQ(kept.infos.size(), 1u);
  EXPECT_EQ(kept.infos[0].referencePrice, 1000) << "the row's PriceKor";
}

TEST_F(ShopTest, ANewLevelUnlocksOffersAndChangesThePriceInTheQuestion) {
  constexpr std::int32_t PiggyBasket = 221;
  UIShop::Open().OpenTab(UIShop::Category::Item);
  Until("UIShop/Level 5");
  UIShopBuyPopup::Open().Init(PiggyBasket);
  // Looks the price up anew on each call, because it depends on the player's level. The open popup
  // has to follow that change.
  const auto price = [] { return std::to_string(MarketRows().GetShopItem(PiggyBasket)->GetPrice()); };
  const std::string before = price();
  Until("UIShopBuyPopup/" + before);
  Self().SetLevel(Self().Level() + 1);
  ASSERT_NE(price(), before);
  EXPECT_TRUE(IsShown("UIShopBuyPopup/" + price()));
  EXPECT_FALSE(IsShown("UIShop/Level 5"));
}

TEST_F(ShopTest, SecondPurchaseIsRefusedDuringAPayment) {
  Buy(GemPinch);
  Until("UIPlatformDialog");
  // The refusal comes at once: the call has ended before another frame passes, with false as its
  // result.
  const auto second = ShopItemBuy::BuyItem(MarketRows().GetShopItem(GoldPurse));
  ASSERT_FALSE(second.running());
  EXPECT_FALSE(second.value());
  EXPECT_TRUE(IsShown("This can't be bought right now."));
  Tap("UIPlatformDialog/ButtonNo");
  Until("UICommonPopup");
  EXPECT_EQ(Gems(), StartGems);
}

TEST_F(ShopTest, HidingThePopupDuringItsEffectCreditsTheGoodsAndUnblocksTouches) {
  Buy(SettlerPack);
  // While the effect runs, touches are blocked and the gold isn't credited yet, so hiding the
  // popup has to bring both the crediting and the release.
  Until([] { return UIManager::Instance().IsUIDimActive(""); });
  EXPECT_EQ(Gold(), 0);
  UIManager::Instance().DeactivateUI("UIShopBuyPopup");
  Wait(0.1);
  EXPECT_EQ(Gold(), 3000);
  EXPECT_EQ(Gems(), StartGems - 30);
  EXPECT_FALSE(UIManager::Instance().IsUIDimActive(""));
  Agree();
}

TEST_F(ShopTest, CancelledAndPaidPurchasesAreReportedToTheServices) {
  Buy(GemPinch);
  Tap("UIPlatformDialog/ButtonNo");
  Tap("UICommonPopup/Confirm");
  EXPECT_EQ(Reported("purchase_cancel"), 1);
  EXPECT_EQ(Reported("USD"), 0);

  Wait(1);
  Buy(GemPinch);
  Tap("UIPlatformDialog/ButtonYes");
  Until("UIShopRewardPopup");
  // "purchase_cancel" is in the list because its count must stay at 1 from the cancelled purchase.
  for (const char* call : {"token bought 0.99 USD", "social purchase 0.99 USD", "named purchase 0.99 USD",
                           "game log payment", "purchase_cancel"})
    EXPECT_EQ(Reported(call), 1) << call;
}

TEST_F(ShopTest, BoughtGoldDoesNotCountAsEarnedAndMissingGemsOpenTheGemShop) {
  const auto earned = [] {
    return History().GetActionCount(GameEventSystem::ActionTypes::MONEY_ACQUIRED,
                                    static_cast<std::int32_t>(Currency::Gold));
  };
  const std::int64_t before = earned();
  Buy(GoldPurse);
  Tap("UIShopRewardPopup/ButtonConfirm");
  EXPECT_EQ(earned(), before);
  EXPECT_EQ(Reported("CODE_BUY_GOLD"), 1);
  EXPECT_EQ(Reported("CODE_USE_GEM"), 1);

  // One gem less than the purse costs.
  Self().SetGem(9);
  Wait(1);
  Buy(GoldPurse);
  Tap("UICommonPopup/Confirm");
  Until("UIShop/A Pinch of Gems");
  EXPECT_FALSE(IsShown("UIShop/PurchaseTest")) << "only developers see this";
  EXPECT_EQ(Gold(), 1000);
}

}  // namespace
}  // namespace talvora
