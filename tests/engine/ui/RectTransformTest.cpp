/*
 * Checks the geometry of UI rectangles and the order in which they are hit. Anchors, pivots and
 * size deltas are compared with sizes, screen pixels and world corners, on screen canvases as well
 * as on one placed in the world. The expected numbers follow from the fixture's screen of 1280 x
 * 720, where one canvas unit is one pixel unless a test changes the screen.
 */
#include "engine/ui/CanvasGroup.hpp"
#include "engine/visual/Camera.hpp"
#include "tests/engine/ui/CanvasFixture.hpp"

namespace talvora {
namespace {

using RectTest = CanvasFixture;

TEST_F(RectTest, TheSizeFollowsTheAnchorsButNotTheSizeDelta) {
  RectTransform& parent = ui::makeRect(canvas, "parent", {400, 200});
  RectTransform& child = ui::makeRect(parent.object(), "child", {100, 50});
  EXPECT_EQ(child.size(), Vec2(100, 50));
  child.setAnchors({0, 0}, {0.5f, 1});
  // The size is the anchored part of the parent plus the size delta: 0.5 * 400 + 100 = 300 and 1 *
  // 200 + 50 = 250.
  EXPECT_EQ(child.size(), Vec2(300, 250));
  EXPECT_EQ(child.sizeDelta(), Vec2(100, 50));
  child.setSize({200, 200});
  // The anchors already span 200 x 200, so nothing is left for the delta. When the parent grows to
  // 800, the width is 0.5 * 800 + 0 = 400.
  EXPECT_EQ(child.sizeDelta(), Vec2(0, 0));
  parent.setSize({800, 200});
  EXPECT_EQ(child.width(), 400);
}

TEST_F(RectTest, CornersAndPixelsAgreeOnAScaledCanvas) {
  system.setScreen({2560, 1600});  // twice the reference resolution, and relatively higher
  RectTransform& rect = ui::makeRect(canvas, "rect", {100, 50});
  rect.setAnchor({1, 1});
  rect.setPivot({1, 1});
  // The scale is 2560 / 1280 = 2, so the height is 1600 / 2 = 800 units.
  EXPECT_EQ(rect.parentRect()->size(), Vec2(1280, 800));
  EXPECT_EQ(rect.toScreen({0, 0}), Vec2(2560, 1600));
  // With the pivot in the upper right corner, the minimum is (-100, -50), which is 200 and 100
  // pixels from the corner of the screen.
  EXPECT_EQ(rect.toScreen(rect.rect().min), Vec2(2360, 1500));
  rect.object().setLocalRotation(fromEuler({0, 0, 90}));
  const Vec2 back = rect.fromScreen(rect.toScreen({-30, -10}));
  EXPECT_NEAR(back.x, -30, 0.01f);
  EXPECT_NEAR(back.y, -10, 0.01f);
  // The turn by 90 degrees takes (-100, -50) to (50, -100). Doubled and added to the pivot at
  // (2560, 1600), this gives (2660, 1400).
  const Vec3 corner = rect.worldCorners()[0] - UiSystem::Origin;
  EXPECT_NEAR(corner.x, 2660, 0.01f);
  EXPECT_NEAR(corner.y, 1400, 0.01f);
  const Vec3 seen = system.camera().toScreen(rect.worldCorners()[0]);
  EXPECT_NEAR(seen.x, 2660, 0.01f);
  EXPECT_NEAR(seen.y, 1400, 0.01f);
}

TEST_F(RectTest, ANewParentKeepsTheWorldPositionOrTheAnchoredPosition) {
  RectTransform& left = ui::makeRect(canvas, "left", {200, 200});
  RectTransform& right = ui::makeRect(canvas, "right", {200, 200});
  right.setAnchoredPosition(Vec2(300, 0));
  RectTransform& child = ui::makeRect(left.object(), "child", {10, 10});
  child.setAnchor({0, 0});
  child.setAnchoredPosition(Vec2(5, 5));
  const Vec2 before = child.toScreen({0, 0});
  child.object().setParent(&right.object());
  EXPECT_EQ(child.toScreen({0, 0}), before);
  // The child lies at (-95, -95) from the canvas centre, and the lower left corner of the new
  // parent at (200, -100). The difference is (-295, 5).
  EXPECT_EQ(child.anchoredPosition(), Vec3(-295, 5, 0));
  // With false the anchored position is kept instead, so the child moves along with its parent,
  // 300 units to the left.
  child.object().setParent(&left.object(), false);
  EXPECT_EQ(child.toScreen({0, 0}), before - Vec2(300, 0));
}

TEST_F(RectTest, WorldCanvasesAreHitThroughTheMainCamera) {
  Camera& camera = world.create("MainCamera").add<Camera>();
  camera.object().setPosition({0, 0, -10});
  Canvas& sign = ui::makeCanvas(world, "sign");
  sign.setSpace(Canvas::Space::World);
  sign.object().setPosition({2, 0, 0});
  // At this scale the image of 100 units is one world unit wide and reaches from x = 1.5 to 2.5,
  // so a point at 2.6 is beside it.
  sign.object().setLocalScale(Vec3(0.01f));
  Image& image = ui::makeImage(sign.object(), "image", {100, 100});
  frame();
  const Vec3 middle = camera.toScreen({2, 0, 0}), beside = camera.toScreen({2.6f, 0, 0});
  ASSERT_EQ(system.hitsAt(middle).size(), 1u);
  EXPECT_TRUE(system.hitsAt(beside).empty());
  EXPECT_NEAR(image.rect().toScreen({0, 0}).x, middle.x, 0.01f);
  ui::makeImage(canvas, "over it", {1280, 720});
  // The screen canvas lies in front of canvases in the world.
  EXPECT_EQ(system.hitsAt(middle).front().object->name, "over it");
}

TEST_F(RectTest, TemplatesSetFieldsByNameAndClonesCopyThem) {
  Template button(world, "button");
  Component& image = button.root().add(*TypeTable::find("Image"));
  image.type().field("colour")->set(image, Colour{1, 0, 0});
  Component& rect = button.root().add(*TypeTable::find("RectTransform"));
  rect.type().field("sizeDelta")->set(rect, Vec2(77, 33));
  Object& copy = button.instantiate(&canvas);
  EXPECT_EQ(copy.components().size(), 2u);
  EXPECT_EQ(copy.get<Image>()->rect().size(), Vec2(77, 33));
  EXPECT_EQ(copy.get<Image>()->colour(), (Colour{1, 0, 0}));
}

TEST_F(RectTest, HitsAreSortedFromTheTopWithoutUntouchableElements) {
  const auto make = [&](const char* name) -> Image& { return ui::makeImage(canvas, name, {100, 100}); };
  const auto hits = [&] {
    std::string names;
    for (const UiHit& hit : system.hitsAt({640, 360})) names += hit.object->name + " ";
    return names;
  };
  Image& first = make("a");
  Image& second = make("b");
  EXPECT_EQ(hits(), "b a ");
  // Later siblings are on top, so moving "a" behind "b" in the list of children brings it to the
  // front.
  first.object().setSiblingIndex(1);
  EXPECT_EQ(hits(), "a b ");
  auto& raised = second.object().add<Canvas>();
  // Its own sorting order lifts "b" above "a" regardless of their order as siblings.
  raised.setOverridesSorting(true);
  raised.setSortingOrder(3);
  EXPECT_EQ(hits(), "b a ");
  second.object().add<CanvasGroup>().setBlocksTouches(false);
  EXPECT_EQ(hits(), "a ");
  first.setTouchable(false);
  EXPECT_EQ(hits(), "");
  EXPECT_FALSE(system.claimsTouchAt({640, 360}));
}

}  // namespace
}  // namespace talvora
