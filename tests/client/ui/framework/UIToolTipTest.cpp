/*
 * Checks where the tooltip is placed, when holding a control opens and closes it, and what it
 * prints for items and times. The fixture creates one tooltip and keeps its panel. The placement
 * test drives both directly through PlaceOf, while the hold and item tests go through
 * UIToolTipController or ShowItemToolTip and read the result from that same instance.
 */
#include "client/foundation/text/TextManager.hpp"
#include "client/state/GameData.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/ui/framework/widgets/UIToolTipController.hpp"
#include "tests/client/ui/framework/UiFixture.hpp"
#include "tests/support/widgets/Widgets.hpp"
#include "tests/support/world/SampleTables.hpp"

namespace talvora {
namespace {

using Pivot = UIToolTip::PositionPivot;

class UIToolTipTest : public UiFixture {
 protected:
  UIToolTipTest() {
    tip = ui.InstantiateUI<UIToolTip>(false);
    panel = rectOf(tip->object());
    // With the anchor in the middle, anchoredPosition counts from the parent's centre. PlaceOf
    // relies on this when it adds (640, 360), half the screen.
    panel->setAnchor(Vec2(0.5f));
  }
  // Returns the position of the panel's centre, from the lower left corner of a 1280 x 720 screen.
  Vec2 PlaceOf(Vec2 point, Pivot pivot, Vec2 size) {
    panel->setSizeDelta(size);
    tip->SetPlacement({point, pivot, 10});
    tip->Refresh();
    return Vec2(panel->anchoredPosition()) + Vec2(640, 360);
  }
  UIToolTip* tip;
  RectTransform* panel;
};

TEST_F(UIToolTipTest, AppearsBesideThePointAndInsideTheScreen) {
  // The centre is half the panel plus the gap of 10 away from the point: Top gives 300 + 10 + 50 =
  // 360, and Left gives 600 - 10 - 100 = 490.
  const Vec2 size{200, 100};
  EXPECT_EQ(PlaceOf({600, 300}, Pivot::Top, size), Vec2(600, 360));
  EXPECT_EQ(PlaceOf({600, 300}, Pivot::Left, size), Vec2(490, 300));
  EXPECT_EQ(PlaceOf({600, 300}, Pivot::Center, size), Vec2(600, 300));
  EXPECT_EQ(PlaceOf({600, 700}, Pivot::Top, size), Vec2(600, 640));  // moved to the opposite side
  EXPECT_EQ(PlaceOf({600, 20}, Pivot::Bottom, size), Vec2(600, 80));
  EXPECT_EQ(PlaceOf({1270, 300}, Pivot::Right, size), Vec2(1160, 300));
  EXPECT_EQ(PlaceOf({1270, 300}, Pivot::Top, size), Vec2(1180, 360));      // moved along the edge
  // Below the point, the centre would be at 400 - 10 - 250 = 140. The panel is pushed up until its
  // lower edge is at 0, which puts the centre at 250.
  EXPECT_EQ(PlaceOf({600, 400}, Pivot::Top, {200, 500}), Vec2(600, 250));  // too tall for either side
}

TEST_F(UIToolTipTest, IsShownWhileAFingerHoldsTheControl) {
  Image& control = ui::makeImage(ui.LayerRect(UIManager::Layer::Main).object(), "Icon", {100, 100});
  auto& controller = control.object().add<UIToolTipController>();
  controller.Init("Wool", {}, 0.3f);
  const Vec2 middle = *user.screenReader().centreOf(control.object());
  user.press(middle);
  // Shorter than the 0.3 given to Init, so this press doesn't count as a hold. The next one lasts
  // 0.5 s and does.
  Frames(0.1f);
  user.release();
  Frames(0.5f);
  EXPECT_FALSE(ui.IsUiActive<UIToolTip>());
  user.press(middle);
  Frames(0.5f);
  EXPECT_TRUE(ui.IsUiActive<UIToolTip>());
  EXPECT_EQ(tip->Desc1Text->text(), "Wool");
  user.release();
  Frames(1.2f);
  EXPECT_TRUE(ui.IsUiActive<UIToolTip>()) << "it stays for two seconds";
  Frames(1);
  EXPECT_FALSE(ui.IsUiActive<UIToolTip>());
  user.press(middle);
  Frames(0.5f);
  // The finger is still down here. Hiding the control must close the tooltip within half a second,
  // without the delay that follows a release.
  control.object().setActive(false);
  Frames(0.5f);
  EXPECT_FALSE(ui.IsUiActive<UIToolTip>());
  user.release();

  control.object().setActive(true);
  control.object().add<Button>();
  user.press(middle);
  Frames(0.5f);
  user.release();
  Frames(0.5f);
  EXPECT_FALSE(ui.IsUiActive<UIToolTip>()) << "tapping a button doesn't open a tooltip";
}

TEST_F(UIToolTipTest, ListsTheMaterialsOfAnItem) {
  constexpr std::int32_t WoodenSpoon = 20001, Timber = 10000;
  loadSampleTables();
  GameData::Instance().Init();
  Items().AddItem(Timber, 1, 0, false);
  UIToolTip::ShowItemToolTip(WoodenSpoon, 0, {});
  // One of the two required pieces is owned, hence the red 1. The spoon has a single material, so
  // the second row is hidden.
  EXPECT_EQ(tip->ItemTexts[0]->text(), "<color=#B81212>1</color>/2");
  EXPECT_FALSE(tip->ItemTexts[1]->object().isActiveSelf());
  EXPECT_EQ(tip->QuestCountText->text(), "0/0");
  UIToolTip::ShowItemToolTip(Timber, 0, {});
  EXPECT_FALSE(tip->ItemTexts[0]->object().isActiveSelf());
  EXPECT_FALSE(tip->QuestCountText->object().isActiveSelf());
}

TEST_F(UIToolTipTest, ShowsTimesInTheirTwoLargestUnits) {
  // The cases surround the changes of unit. 3600 still gets the minute key, while 3659 has no full
  // minute beside its hour and drops its 59 seconds.
  const std::pair<int, const char*> cases[] = {{0, ""},
                                               {59, "TIME_SEC"},
                                               {60, "TIME_MIN"},
                                               {61, "TIME_MIN_SEC"},
                                               {3600, "TIME_MIN"},
                                               {3659, "TIME_HOUR"},
                                               {3660, "TIME_HOUR_MIN"}};
  for (const auto& [seconds, key] : cases) EXPECT_EQ(UIToolTip::GetTimeString(seconds), key) << seconds;
}

}  // namespace
}  // namespace talvora
