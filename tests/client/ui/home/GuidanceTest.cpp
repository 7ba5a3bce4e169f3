/*
 * Checks the aids that guide a new player: the mask that leaves a single control free, the hands
 * that point or drag, and the tutorial pages. Targets are either real buttons or objects that At
 * puts into the scene at a chosen pixel, and the results are compared in pixels again. Each aid is
 * opened once and then initialized repeatedly, so the tests also show that nothing remains from
 * the previous use.
 */
#include "client/ui/home/guidance/GuideHands.hpp"
#include "client/ui/home/guidance/UIButtonClickThrough.hpp"
#include "client/ui/home/guidance/UITutorialPopup.hpp"
#include "client/ui/home/hud/UIMain.hpp"
#include "engine/ui/UiSystem.hpp"
#include "engine/visual/Camera.hpp"
#include "peers/host/Peers.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {
namespace {

class GuidanceTest : public GameFixture {
 protected:
  using Shape = UIButtonClickThrough::Shape;

  GuidanceTest() {
    Servers().PrepareNextPlayer("like new\ntutorial over\n");
    Enter();
    Wait(1);
  }

  // Creates an object in the scene that is visible at this pixel.
  static Object& At(Vec2 pixel) {
    Object& object = World::current().create("Target");
    // The third coordinate is the distance from the camera. It doesn't affect the pixel at which
    // the object appears.
    object.setPosition(Camera::main(World::current())->fromScreen({pixel, 100}));
    return object;
  }
  static Vec2 PixelOf(const Component& screen, const char* part) {
    return rectOf(*screen.object().child(part))->toScreen({});
  }
};

TEST_F(GuidanceTest, MaskPassesTapsOnlyThroughItsHoleAndOnlyAfterItsAnimation) {
  RectTransform& button = *rectOf(*UIMain::Find()->object().descendant("ButtonBuilding"));
  const Vec2 middle = button.toScreen(button.rect().centre());
  UIButtonClickThrough& mask = UIButtonClickThrough::Open();
  // A tap reaches the game if the front hit doesn't belong to the mask, or if nothing is hit at
  // all.
  const auto passes = [&](Vec2 pixel) {
    const std::vector<UiHit> hits = UiSystem::current().hitsAt(pixel);
    return hits.empty() || !hits.front().object->isChildOf(mask.object());
  };
  struct Case {
    Shape shape;
    float alpha;
    Vec2 scale, inside, outside;
  };
  for (const Case& one :
       {Case{Shape::Circle, 1, {2, 2}, {0, 90}, {-80, 80}}, Case{Shape::Rect, 0, {2, 1}, {-85, 35}, {0, 60}}}) {
    mask.Init(one.shape, button, {200, 100}, Vec2(0), one.alpha, "Tap here");
    // The hole shrinks from five times its final size. After 0.2 s it still surrounds the button,
    // but taps must wait until the animation is over.
    EXPECT_EQ(Vec2(mask.object().child("Dim")->localScale()), one.scale * 5.0f);
    Wait(0.2);
    EXPECT_FALSE(passes(middle));
    Wait(0.2);
    EXPECT_EQ(Vec2(mask.object().child("Dim")->localScale()), one.scale);
    EXPECT_TRUE(passes(middle + one.inside));
    EXPECT_FALSE(passes(middle + one.outside));
    EXPECT_FALSE(passes({5, 715}));
    EXPECT_NEAR(PixelOf(mask, "Guide").y, 540, 0.1);  // above the middle, since the button is in the lower half
  }
  mask.Init(Shape::Circle, button, 1, "");
  EXPECT_FALSE(IsShown("UIButtonClickThrough/Guide"));
  Tap("ButtonBuilding");
  Until("UIStoreBuilding");
}

TEST_F(GuidanceTest, HandPointsFromTheMiddleAndRemainsWhenItsTargetIsDestroyed) {
  UIClickMe& hand = UIClickMe::Open();
  // The hand is mirrored to reach its target from the middle of the screen: x is negative for a
  // target on the right, and y for one in the lower half.
  const std::pair<Vec2, Vec2> cases[]{{{100, 600}, {1, 1}}, {{900, 600}, {-1, 1}}, {{100, 100}, {1, -1}}};
  for (const auto& [pixel, scale] : cases) {
    Object& target = At(pixel);
    hand.Init(target);
    EXPECT_EQ(Vec2(hand.object().localScale()), scale);
    // The hand must follow the target to its new place, then keep that place once the target is
    // gone.
    target.setPosition(At({500, 300}).position());
    Wait(0.1);
    target.destroy();
    Wait(0.1);
    EXPECT_LT(glm::distance(rectOf(hand.object())->toScreen({}), Vec2(500, 300)), 1);
  }
}

TEST_F(GuidanceTest, DragHandEndsAtItsSecondTargetOrDisplacement) {
  UIDragMe& hint = UIDragMe::Open();
  hint.Init(At({200, 200}), At({700, 500}));
  Wait(1);
  EXPECT_LT(glm::distance(PixelOf(hint, "Hand"), Vec2(700, 500)), 1);
  // Without a second target, the displacement counts from the first: 200 + 150 = 350.
  hint.Init(At({200, 200}), {}, {0, 150});
  Wait(1);
  EXPECT_LT(glm::distance(PixelOf(hint, "Hand"), Vec2(200, 350)), 1);
}

TEST_F(GuidanceTest, AllTutorialPagesHaveTextsAndPicturesAndOthersClose) {
  using Contents = UITutorialPopup::Contents;
  for (std::int32_t page = 0; page < 28; ++page) {
    UITutorialPopup::Open().Init(static_cast<Contents>(page));
    Wait(0.1);
    simulation.Check();  // fails if a text key is visible
    for (const char* step : {"First", "Second", "Third"})
      EXPECT_TRUE(UITutorialPopup::Find()->object().descendant(step)->child("Picture")->get<Image>()->sprite()) << page;
  }
  Tap("UITutorialPopup/ButtonClose");
  Until([] { return !UITutorialPopup::Shown(); });
  // The neighbours of the valid range 0 to 27. Init closes the popup for them at once, without a
  // frame in between.
  for (const std::int32_t page : {-1, 28}) {
    UITutorialPopup::Open().Init(static_cast<Contents>(page));
    EXPECT_FALSE(UITutorialPopup::Shown());
  }
}

}  // namespace
}  // namespace talvora
