/*
 * Enters the game as a prepared player and checks the main display: which parts each mode shows,
 * how gains fly to their counters, and how new levels and buffs are announced. A gain is credited
 * some time after it is granted, so the collection tests compare the amount of timber before and
 * after the flight. Wait is used to look at a state at a certain time, and Until where only the
 * outcome matters. The arrow test at the end needs no running game.
 */
#include "client/masterdata/MasterData.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/protocol/messages/masterdata/Tutorials.hpp"
#include "client/protocol/messages/records/Rewards.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/rewards/UIItem.hpp"
#include "client/ui/home/Gauges.hpp"
#include "client/ui/home/hud/UIMain.hpp"
#include "client/ui/home/items/UIMapItemBase.hpp"
#include "client/ui/home/overlays/UIPiggyDirection.hpp"
#include "client/ui/scenes/RewardFlights.hpp"
#include "engine/app/App.hpp"
#include "engine/platform/Preferences.hpp"
#include "engine/ui/UiSystem.hpp"
#include "peers/host/Peers.hpp"
#include "tests/support/SampleIds.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {
namespace {

class DisplayTest : public GameFixture {
 protected:
  DisplayTest() {
    // Describes the player that Enter brings into the game, so it has to come first.
    Servers().PrepareNextPlayer("like new\ntutorial over\n");
    Enter();
    Wait(1);
  }

  static PlayerState::Player& Own() { return Self(); }
  static std::int64_t Timber() { return Items().GetItemCount(sample::Timber); }
  static Rewards::Reward Timber(std::int32_t count) { return {RewardType::Item, sample::Timber, count}; }

  static bool IsOnScreen(const std::string& path) {
    // Judges by the place of the part's origin, not by whether the part is active: a hidden
    // counter is moved off the screen.
    const Vec2 place = rectOf(*UIMain::Find()->object().child(path))->toScreen({});
    return Rect{{}, UiSystem::current().screen()}.contains(place);
  }

  // Creates a building where five portions of timber wait.
  UIMapItemBase& Building() {
    auto& base = World::current().create("Building").add<UIMapItemBase>();
    base.Init({}, {}, true);
    // The portions add up to 12. The collection tests depend on these sizes.
    for (const std::int32_t count : {3, 1, 2, 2, 4}) base.AppendItemInfo(Timber(count));
    Wait(1);
    if (!World::current().findFirst<UIMapItem>()) throw std::runtime_error("the goods have no bubble");
    return base;
  }
};

TEST_F(DisplayTest, EachModeShowsItsParts) {
  using enum UIMain::Mode;
  // The letters below follow this order: "xxxx.." means that the first four parts are shown and
  // both ButtonBuilding and ButtonHome are hidden.
  const std::vector<std::string> parts{"UserInfo", "BarExp", "Goods", "ButtonStore", "ButtonBuilding", "ButtonHome"};
  const std::pair<UIMain::Mode, std::string> modes[]{
      {MyVillageFriend, "x....x"}, {World, "xxxx.."}, {Battle, "......"}, {MyVillage, "xxxxx."}};
  for (const auto& [mode, expected] : modes) {
    UIMain::Find()->HideImmediately();  // like the entrance of a boss, which can be interrupted
    UIMain::Find()->SetMode(mode);
    std::string shown;
    for (const std::string& part : parts) shown += IsShown("UIMain/" + part) ? 'x' : '.';
    EXPECT_EQ(shown, expected) << static_cast<int>(mode);
  }
}

TEST_F(DisplayTest, LockedBuildButtonIsHiddenAndUnlockingShowsItOnlyAtHome) {
  Master_UIControls rules;
  Master_UIControl& rule = rules.Data.emplace_back();
  // The button needs level 2, so the checks below start at level 1, where even the home mode must
  // not show it.
  rule.Key = "Main_Build", rule.Type = 1, rule.PlayerLevel = 2;
  MasterData::Instance().SetUIControlData(rules);
  const auto isShownAt = [this](std::int64_t level, UIMain::Mode mode) {
    Own().SetLevel(level);
    UIManager::Instance().UpdateActiveUIEventActionTargets();
    UIMain::Find()->SetMode(mode);
    return IsShown("UIMain/ButtonBuilding");
  };
  EXPECT_FALSE(isShownAt(1, UIMain::Mode::MyVillage));
  EXPECT_FALSE(isShownAt(2, UIMain::Mode::World));
  // The level is now sufficient, but the mode is still World. Evaluating the rules again must not
  // bring the button back against the mode.
  UIManager::Instance().UpdateActiveUIEventActionTargets();
  EXPECT_FALSE(IsShown("UIMain/ButtonBuilding"));
  EXPECT_TRUE(isShownAt(2, UIMain::Mode::MyVillage));
}

TEST_F(DisplayTest, HiddenCounterIsShownWhileAGainFliesToIt) {
  UIMain::Find()->Hide();
  Wait(1);
  EXPECT_FALSE(IsOnScreen("Goods/Gold/Animator"));

  // The gold is only reserved at first. Its counter has to come into view and stay there as long
  // as the reservation is open, while the gem counter remains hidden.
  const Reservation gold = Own().Reserve({RewardType::Gold, 0, 5}, true, true);
  Wait(2);
  EXPECT_TRUE(IsOnScreen("Goods/Gold/Animator"));
  EXPECT_FALSE(IsOnScreen("Goods/Gem/Animator"));
  gold.Commit();
  // After the commit, the counter stays long enough to be read: it is still visible at 0.7 s and
  // gone by 1.4 s.
  Wait(0.7);
  EXPECT_TRUE(IsOnScreen("Goods/Gold/Animator"));
  Wait(0.7);
  EXPECT_FALSE(IsOnScreen("Goods/Gold/Animator"));
}

TEST_F(DisplayTest, CollectedItemsFlyAndOthersRemain) {
  UIMapItemBase& base = Building();
  const std::int64_t before = Timber();
  Gains gains;
  Actions::Grant(gains, Timber(7));
  base.RemoveItemAll(std::move(gains));
  // The picture is still on its way, so the timber isn't credited yet, but its counter must
  // already be visible.
  Wait(0.4);
  EXPECT_EQ(Timber(), before);
  EXPECT_TRUE(IsOnScreen("MyVillage/Material/Animator"));
  Until([&] { return Timber() == before + 7; });
  // Seven is taken as 3 + 2 + 2, which leaves the portions of 1 and 4. The assertion also protects
  // the next line, which dereferences the removed item.
  ASSERT_EQ(base.GetItemCount(), 2);
  EXPECT_EQ(base.RemoveItem(nullptr)->GetReward().RewardCount, 1);
}

TEST_F(DisplayTest, PoppedItemGrowsAtTheStartOfItsFlight) {
  UIMapItemBase& base = Building();
  UIMapItem& item = *base.RemoveItem(nullptr);
  EXPECT_TRUE(item.CopyImage().get<Image>()->sprite());
  item.SetState(UIMapItem::State::Pop);
  Until([] { return World::current().findFirst<UIItem>() != nullptr; });
  const Object& picture = World::current().findFirst<UIItem>()->object();
  // Siblings are drawn in order, so the picture must come directly after the main screen: above
  // the counters, but below the screens that follow.
  const auto& screens = UIMain::Find()->object().parent()->children();
  EXPECT_EQ(std::ranges::find(screens, picture.parent()) - std::ranges::find(screens, &UIMain::Find()->object()), 1)
      << "a screen that covers the counters must also cover the picture";
  // The growth is temporary: the scale passes 1.5 and must be back at exactly 1 shortly
  // afterwards.
  Until([&] { return picture.localScale().x > 1.5f; });
  Wait(0.2);
  EXPECT_EQ(picture.localScale(), Vec3(1));
}

TEST_F(DisplayTest, InterruptedCollectionCreditsAllItems) {
  UIMapItemBase& base = Building();
  const std::int64_t before = Timber();
  Gains gains;
  // Two grants of 3 and 9 cover all 12 waiting pieces. Their building is destroyed before a frame
  // has passed, and the full amount must still arrive.
  for (const std::int32_t count : {3, 9}) Actions::Grant(gains, Timber(count));
  base.RemoveItemAll(std::move(gains));
  base.object().destroy();
  Until([&] { return Timber() == before + 12; });
}

TEST_F(DisplayTest, TwoNewLevelsAreShownInTurnEvenAfterAChangeOfMap) {
  // Mark the level rewards as claimed: the server doesn't know about this experience, and would refuse to grant them.
  for (const auto& row : PlayerRows().GetRewardDatas(PlayerTables::RewardCategory::LevelUp)) {
    Proto_Reward claimed;
    claimed.RewardIndex = row->Id;
    PlayerRecords().AddRewardData(claimed);
  }
  App::current().preferences().setInteger("GoodReview", 1);  // the player has postponed the review
  Own().SetLevel(6);
  // Exactly the experience for two levels, from 6 to 7 and from 7 to 8, gained in one step so that
  // two announcements have to queue.
  Own().IncreaseExp(Own().GetExpCapacity(6) + Own().GetExpCapacity(7));
  Until("You're now level 7!");
  // Closes the announcement before the player has confirmed it. It must therefore return for level
  // 7 after Starting, instead of being skipped in favour of level 8.
  UIManager::Instance().DeactivateUIsForMap();
  EXPECT_FALSE(IsShown("UIUserLevelUp"));
  GameControl::Instance().Starting();
  Until("You're now level 7!");
  Tap("UIUserLevelUp/ButtonOK");
  Until("You're now level 8!");
  Tap("UIUserLevelUp/ButtonOK");
  Until("UIReviewPopup");
  EXPECT_FALSE(IsShown("UIUserLevelUp"));
  EXPECT_TRUE(UIManager::Instance().IsUIDimActive("UIReviewPopup"));
}

TEST_F(DisplayTest, BuffIconIsShownUntilTheBuffEnds) {
  constexpr std::int32_t DoubleWisdom = 1;
  // Ten seconds are less than a minute, which is why the description says 0 min. The description
  // closes by itself within 3.5 s, but the icon stays until the buff has run out.
  Own().AddBuff(DoubleWisdom, Timer::GetUnixTime() + 10);
  Tap("Buff_Double_Wisdom");
  EXPECT_TRUE(IsShown("Buffs/Description"));
  EXPECT_TRUE(Player()
                  .screenReader()
                  .find("Buffs/Description/Text")
                  ->get<Text>()
                  ->text()
                  .starts_with("Twice the experience for another 0 min"));
  Wait(3.5);
  EXPECT_FALSE(IsShown("Buffs/Description"));
  Until([&] { return !IsShown("Buff_Double_Wisdom"); });
}

TEST(PiggyDirectionTest, ArrowIsAtTheEdgeAndClearOfTheCorners) {
  // Places are in pixels, with a margin of 12 at the edges. The line from the centre (640, 360) to
  // (-616, -200) meets the margin at (12, 80), near a corner, so the arrow is moved inwards by 55
  // in both directions to (67, 135). The last target's line meets it at (200, 12), and the arrow
  // belongs at (375, 67).
  const std::pair<Vec2, Vec2> cases[]{
      {{-500, 360}, {12, 360}}, {{-616, -200}, {67, 135}}, {{640, 2000}, {640, 708}}, {{-240, -336}, {375, 67}}};
  for (const auto& [target, expected] : cases) {
    const Vec2 place = UIPiggyDirection::PositionFor(target, {1280, 720}, 350);
    EXPECT_NEAR(place.x, expected.x, 0.01);
    EXPECT_NEAR(place.y, expected.y, 0.01);
  }
}

}  // namespace
}  // namespace talvora
