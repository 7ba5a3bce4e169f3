/*
 * Checks how rewards fly across the screen to a counter and when they are credited, and also the
 * popups for received rewards and missing items. The fixture places a counter on the main layer
 * and names it as the target of all reward types. Flights start from the popup layer, and their
 * pictures are counted by searching the world for item components. Tests compare the player's gold
 * before and after arrival, or after the flight is cut short.
 */
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/state/GameData.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/framework/core/FeatureScreens.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/framework/rewards/UICommonRewardPopup.hpp"
#include "client/ui/scenes/RewardFlights.hpp"
#include "client/ui/scenes/ways/UINotEnough.hpp"
#include "client/ui/scenes/ways/UIStateHost.hpp"
#include "tests/client/ui/framework/UiFixture.hpp"
#include "tests/support/widgets/Widgets.hpp"
#include "tests/support/world/SampleTables.hpp"

namespace talvora {
namespace {

class RewardsTest : public UiFixture {
 protected:
  RewardsTest() : counter(ui::makeRect(ui.LayerRect(UIManager::Layer::Main).object(), "Counter").object()) {
    GameData::Instance().Init();
    counter.get<RectTransform>()->setAnchoredPosition(Vec2(500, 300));
    // The lookup ignores the reward type and id, so every flight in these tests heads for the same
    // counter.
    flights.TargetOf = [this](RewardType, std::int32_t) { return &counter; };
  }
  void Fly(std::int32_t count) {
    flights.ItemToInventoryUIActionSplit({RewardType::Gold, 0, count},
                                         ui.LayerRect(UIManager::Layer::Popup).object().position(), 70, false);
  }
  std::size_t Icons() { return app.world().findAll<UIItem>().size(); }

  RewardFlights& flights = RewardFlights::Instance();
  Object& counter;
};

TEST_F(RewardsTest, RewardsAreCreditedWhenTheirPicturesArrive) {
  Fly(25);
  // The 25 gold are split among ten pictures. That doesn't divide evenly, so the shares differ but
  // must still add up to 25.
  EXPECT_EQ(Icons(), 10u);
  Frames(0.2f);
  EXPECT_EQ(Self().Gold(), 0);
  Frames(3.5f);
  EXPECT_EQ(Self().Gold(), 25);
  EXPECT_EQ(Icons(), 0u);
}

TEST_F(RewardsTest, OnlyGemsAndGoldFlyAsSeveralPictures) {
  UIStateHost host;
  // An amount of 6 still flies as one picture, and without a position. The 4 gold below add one
  // picture per coin.
  host.FlyRewardOnScreen({RewardType::BottleExp, 0, 6}, {});
  EXPECT_EQ(Icons(), 1u);
  host.FlyRewardOnScreen({RewardType::Gold, 0, 4}, Vec3{0});
  EXPECT_EQ(Icons(), 1u + 4u);
}

TEST_F(RewardsTest, RewardsWithoutAPositionDontStartAtTheSamePoint) {
  UIStateHost host;
  for (int i = 0; i < 2; ++i) host.FlyRewardOnScreen({RewardType::Exp, 0, 6}, {});
  const auto icons = app.world().findAll<UIItem>();
  ASSERT_EQ(icons.size(), 2u);
  // Otherwise two rewards shown together would cover each other.
  EXPECT_NE(icons[0]->object().position(), icons[1]->object().position());
}

TEST_F(RewardsTest, AnInterruptedFlightIsStillCredited) {
  Fly(4);
  Frames(0.1f);
  // Hiding the target ends the flight early, and its 4 gold are credited without waiting for the
  // arrival.
  counter.setActive(false);
  Frames(0.1f);
  EXPECT_EQ(Self().Gold(), 4);
  Fly(3);  // there is no target
  // With the counter hidden no flight can start, so the 3 gold are added within the call and no
  // frame is needed.
  EXPECT_EQ(Self().Gold(), 7);
  counter.setActive(true);
  Fly(2);
  // Destroying the pictures themselves is the other way to interrupt a flight: 7 and 2 make 9.
  InstancePoolManager::Instance().DestroyAllFromResources();
  Frames(0.1f);
  EXPECT_EQ(Self().Gold(), 9);
}

TEST_F(RewardsTest, APictureFliesToItsEntryInTheCartsListWhileThatIsShown) {
  struct List : Component, ICartLoadingList {
    // Shifts each entry by its id, so id 200 lies 200 units to the right of the list and can't be
    // confused with the list's own position.
    Vec3 GetItemPosition(std::int32_t id) const override { return object().position() + Vec3(id, 0, 0); }
  };
  Object& list = ui::makeRect(ui.LayerRect(UIManager::Layer::Main).object(), "List").object();
  list.add<List>();
  // The target is a function that is evaluated again on each call. It can therefore change from
  // the list to the counter during a flight.
  const UIItem::Target target = RewardFlights::To(counter, list, 200);
  EXPECT_EQ(target(), list.position() + Vec3(200, 0, 0));
  std::int32_t landed = 0;
  // Counts are summed, so it doesn't matter how many pictures carry them. As this callback
  // receives the reward, the player's gold stays at 0.
  flights.ItemUIAction({RewardType::Gold, 200, 3}, list.position(), 70, target,
                       [&](const Rewards::Reward& reward) { landed += reward.RewardCount; });
  list.setActive(false);
  EXPECT_EQ(target(), counter.position());
  Frames(3.5f);
  EXPECT_EQ(landed, 3);
  EXPECT_EQ(Self().Gold(), 0);
}

TEST_F(RewardsTest, TheRewardPopupReportsOnceThatItIsClosed) {
  Rewards rewards;
  rewards.Append({RewardType::Gold, 0, 100});
  rewards.Append({RewardType::Exp, 0, 5});
  rewards.Add(RewardType::Gold, 0, 50);  // neither credited nor mailed
  int closed = 0;
  Popups::ShowCommonRewardPopup(rewards, "", false, true, [&] { ++closed; });
  const auto* popup = app.world().findFirst<UICommonRewardPopup>();
  ASSERT_TRUE(popup);
  EXPECT_EQ(popup->ContentsText->text(), "COMMON_REWARD_POPUP_MESSAGE_1\r\nCOMMON_REWARD_POPUP_MESSAGE_3");
  // Three rewards were added, but just two entries are visible.
  EXPECT_TRUE(popup->RewardObjects[1]->isActiveSelf());
  EXPECT_FALSE(popup->RewardObjects[2]->isActiveSelf());
  Frames(0.5f);
  user.tap({5, 5});
  // The popup is still closing at the second tap, which must not report again.
  user.tap({5, 5});
  EXPECT_EQ(closed, 1);
  EXPECT_TRUE(Popups::IsCommonPopupActive());
  Frames(0.5f);
  EXPECT_FALSE(Popups::IsCommonPopupActive());
}

TEST_F(RewardsTest, MissingItemsCostWhatThePopupShows) {
  constexpr std::int32_t Timber = 10000, Max = std::numeric_limits<std::int32_t>::max();
  loadSampleTables();
  Self().IncreaseGoods(Currency::Gem, 5, false, false);
  // The expected price of two pieces, taken from the item table so that it follows the sample
  // data.
  const std::int32_t gems = 2 * ItemRows().GetItem(Timber)->GetGem();
  std::string bought;
  const auto buy = [&](std::int32_t price) { bought += std::to_string(price) + " "; };
  auto* popup = ui.ActivateUI<UINotEnough>();
  // Twice the maximum plus 4 is 4294967298, which is 2 above the range of 32 bits. Cut to 32 bits
  // it would look like the affordable order of two pieces below.
  popup->Init({{Timber, Max}, {Timber, Max}, {Timber, 4}}, buy);  // the total needs more than 32 bits
  popup->OnClickBuy();
  EXPECT_EQ(bought, "");
  popup->Init({{Timber, 2}}, buy);
  popup->OnClickClose();
  popup->OnClickBuy();  // while the popup is closing
  EXPECT_EQ(bought, "");
  // A new Init makes the popup usable again after it was closed.
  popup->Init({{Timber, 2}}, buy);
  EXPECT_EQ(popup->TextAmount[0]->text(), "<color=#DF3905>0</color><color=#934E16>/2</color>");
  popup->OnClickBuy();
  // The second click comes before any frame has run and must not buy again, so the price appears
  // once.
  popup->OnClickBuy();
  EXPECT_EQ(bought, std::to_string(gems) + " ");
}

}  // namespace
}  // namespace talvora
