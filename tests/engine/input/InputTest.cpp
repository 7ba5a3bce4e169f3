/*
 * Feeds pointer events to Input and checks the touches and gestures that result. push() hands over
 * an event without advancing time; frames() then steps Input before Gestures. The callbacks set up
 * by the fixture collect their results in story, dragged and pinched.
 */
#include <gtest/gtest.h>

#include "engine/input/Gestures.hpp"

namespace talvora {
namespace {

using Kind = WindowEvent::Kind;

class InputTest : public testing::Test {
 protected:
  InputTest() {
    const auto note = [this](const char* what) {
      // Keeps just the pointer, which is enough because the callers pass string literals.
      return [this, what](const Finger& finger) { story += what + std::to_string(finger.index) + " "; };
    };
    gestures.fingerDown.Add(note("down"));
    gestures.fingerUp.Add(note("up"));
    gestures.fingerHeldDown.Add(note("held"));
    gestures.fingerTap.Add(note("tap"));
    gestures.soloDrag.Add([this](Vec2 pixels) { dragged += pixels; });
    gestures.pinch.Add([this](float scale) { pinched *= scale; });
  }
  void push(Kind kind, int finger, Vec2 at) { input.push({.kind = kind, .pointer = finger, .position = at}); }
  void frames(int count) {
    for (int i = 0; i < count; ++i) {
      world.beginFrame(0.02f);
      input.step();
      gestures.step();
    }
  }

  World world;
  Input& input = world.service<Input>();
  Gestures& gestures = world.service<Gestures>();
  std::string story;
  Vec2 dragged{0};
  float pinched = 1;
};

// The release is held back for a frame, so that code which looks once per frame still sees the
// touch begin.
TEST_F(InputTest, APressAndReleaseAtOnceTakeTwoFrames) {
  push(Kind::PointerDown, 1, {10, 10});
  push(Kind::PointerUp, 1, {10, 10});
  frames(1);
  ASSERT_EQ(input.touchCount(), 1);
  EXPECT_EQ(input.touches()[0].phase, TouchPhase::Began);
  frames(1);
  EXPECT_EQ(input.touches()[0].phase, TouchPhase::Ended);
  EXPECT_EQ(story, "down1 tap1 up1 ");
  frames(1);
  EXPECT_TRUE(input.idle());
}

TEST_F(InputTest, ARestingFingerIsHeldAndDoesNotTap) {
  push(Kind::PointerDown, 0, {10, 10});
  // 40 frames are 0.8 seconds, long enough to count as held, so the release is no tap.
  frames(40);
  push(Kind::PointerUp, 0, {12, 10});
  frames(1);
  EXPECT_EQ(story, "down0 held0 up0 ");
}

TEST_F(InputTest, OneFingerDragsAndTwoPinch) {
  push(Kind::PointerDown, 1, {100, 100});
  push(Kind::PointerMove, 1, {150, 100});
  frames(2);
  EXPECT_EQ(dragged, Vec2(50, 0));
  push(Kind::PointerDown, 2, {250, 100});
  frames(1);
  // The fingers are 100 pixels apart, then 150, then 200. The factors 1.5 and 4/3 multiply to 2,
  // and the drag stays at 50 because it needs a single finger.
  push(Kind::PointerMove, 2, {300, 100});
  frames(1);
  push(Kind::PointerMove, 2, {350, 100});
  frames(1);
  EXPECT_NEAR(pinched, 2, 1e-5);
  EXPECT_EQ(dragged, Vec2(50, 0));
  push(Kind::PointerUp, 1, {150, 100});
  push(Kind::PointerUp, 2, {350, 100});
  frames(1);
  EXPECT_EQ(story, "down1 down2 up1 up2 ");
}

TEST_F(InputTest, AFingerRemembersThatItStartedOnTheUi) {
  // The left 100 pixels act as the UI. A finger that went down there keeps its tag and keeps the
  // UI in use after it has moved off.
  gestures.uiAt = [](Vec2 at) { return at.x < 100 ? std::optional<std::string>("UIBlockTouch") : std::nullopt; };
  push(Kind::PointerDown, 1, {10, 10});
  frames(1);
  EXPECT_EQ(gestures.fingers()[0].uiTag, "UIBlockTouch");
  push(Kind::PointerMove, 1, {200, 10});
  frames(1);
  EXPECT_FALSE(gestures.fingers()[0].overUi);
  EXPECT_TRUE(gestures.isUiInUse());
  input.cancel();
  frames(2);
  EXPECT_FALSE(gestures.isUiInUse());
}

}  // namespace
}  // namespace talvora
