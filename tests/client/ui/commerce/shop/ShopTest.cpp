#include "client/state/GameData.hpp"
#include "client/ui/commerce/shop/UIShop.hpp"
#include "client/ui/commerce/shop/popups/UIShopBuyPopup.hpp"
#include "client/ui/commerce/shop/purchase/RequestItemDelivery.hpp"
#include "client/ui/commerce/shop/purchase/ShopItemBuy.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "peers/host/Peers.hpp"
#include "peers/platform/recorder/CallRecorder.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {
namespace {

constexpr std::int32_t GemPinch = 101, GoldPurse = 201, SettlerPack = 301;
constexpr std::int64_t StartGems = 100, Pinch = 60;

class ShopTest : public GameFixture {
 protected:
  void SetUp() override {
    Servers().PrepareNextPlayer("like new\nlevel 4\ntutorial over\nneighbours quiet\ngems 100\ngold 0\n");
    Enter();
  }
  // True where the start has brought him an earlier purchase.
  bool KillAndReturn() {
    stage.InHand().Kill();
    stage.InHand().Start(Servers());
    Enter();
    return RequestItemDelivery::Instance().RewardItems().Count() > 0;
  }
  void Buy(std::int32_t id) {
    UIShopBuyPopup::Open().Init(id);
    Tap("UIShopBuyPopup/ButtonBuy");
  }
  static std::int64_t Gems() { return GameData::Instance().PlayerData().Gem(); }
  static std::int64_t Gold() { return GameData::Instance().PlayerData().Gold(); }
  static std::ptrdiff_t Reported(std::string_view part) {
    return std::ranges::count_if(CallRecorder::Instance().Calls,
                                 [&](const std::string& call) { return call.find(part) != call.npos; });
  }
};

TEST_F(ShopTest, KilledInAnyFrameOfAPurchaseHeGetsItOnceIfHePaidAndElseNever) {
  Buy(GemPinch);
  Until("UIPlatformDialog");
  EXPECT_FALSE(KillAndReturn());
  EXPECT_EQ(Gems(), StartGems) << "he hasn't paid";

  std::int64_t expected = StartGems + Pinch;  // the first purchase counts twice
  int greetings = 0, rounds = 0;
  for (bool wasFinished = false; !wasFinished; ++rounds) {
    ASSERT_LT(rounds, 20) << "the purchase never ends";
    Buy(GemPinch);
    Until("UIPlatformDialog");
    Player().reach("UIPlatformDialog/ButtonYes");
    Player().ui().find("UIPlatformDialog/ButtonYes")->get<Button>()->click();
    for (int frame = 0; frame < rounds; ++frame) stage.Frame();
    wasFinished = IsShown("UIShopRewardPopup");
    greetings += KillAndReturn();
    EXPECT_EQ(Gems(), expected += Pinch) << "killed after " << rounds << " frames";
  }
  EXPECT_GT(greetings, 0);
  EXPECT_LT(greetings, rounds - 1) << "no kill fell between the server's grant and the end";

  const auto undelivered = RequestItemDelivery::Instance().KIVORequestItemDelivery(false);
  Until([&] { return !undelivered.running(); });
  EXPECT_FALSE(RequestItemDelivery::Instance().HasItemDelivery()) << "the platform was told of them all";
}

TEST_F(ShopTest, AClaimThatTheServerRefusesComesWithTheNextPurchase) {
  Servers().Game().Faults.Add({.What = Fault::Kind::Result, .Value = 8193, .Request = "ItemDeliveryRequest"});
  Buy(GemPinch);
  Tap("UIPlatformDialog/ButtonYes");
  Tap("UICommonPopup/Confirm");
  EXPECT_EQ(Gems(), StartGems);
  EXPECT_TRUE(GameData::Instance().PlayerData().IsFirstIAP());

  Wait(1);
  Buy(GemPinch);
  Tap("UIPlatformDialog/ButtonYes");
  Until("UIShopRewardPopup");
  EXPECT_EQ(Gems(), StartGems + 3 * Pinch);
  Agree();
}

TEST_F(ShopTest, ASecondPurchaseDoesNotBeginDuringAPayment) {
  Buy(GemPinch);
  Until("UIPlatformDialog");
  const auto second = ShopItemBuy::BuyItem(MasterData::Instance().GetShopItem(GoldPurse));
  ASSERT_FALSE(second.running());
  EXPECT_FALSE(second.value());
  Tap("UIPlatformDialog/ButtonNo");
  Until("UICommonPopup");
  EXPECT_EQ(Gems(), StartGems);
}

TEST_F(ShopTest, APopupThatIsHiddenDuringItsEffectStillHandsOverAndLetsTouchesThrough) {
  Buy(SettlerPack);
  Until([] { return UIManager::Instance().IsUIDimActive(""); });
  EXPECT_EQ(Gold(), 0);
  UIManager::Instance().DeactivateUI("UIShopBuyPopup");
  Wait(0.1);
  EXPECT_EQ(Gold(), 3000);
  EXPECT_EQ(Gems(), StartGems - 30);
  EXPECT_FALSE(UIManager::Instance().IsUIDimActive(""));
  Agree();
}

TEST_F(ShopTest, GoldForGemsIsTracedAndALackOfGemsLeadsToThem) {
  Buy(GoldPurse);
  Tap("UIShopRewardPopup/ButtonConfirm");
  EXPECT_EQ(Reported("CODE_BUY_GOLD"), 1);
  EXPECT_EQ(Reported("CODE_USE_GEM"), 1);

  GameData::Instance().PlayerData().SetGem(9);
  Wait(1);
  Buy(GoldPurse);
  Tap("UICommonPopup/Confirm");
  Until("UIShop/A Pinch of Gems");
  EXPECT_FALSE(IsShown("UIShop/PurchaseTest")) << "that is for developers";
  EXPECT_EQ(Gold(), 1000);
}

}  // namespace
}  // namespace talvora
