/*
 * Checks how touches become pointer events, clicks, drops and taps. The fixture's simulated user
 * moves a finger and runs frames, in which the UI system handles pointers before the gestures are
 * stepped, so handlers hear of a touch before fingerTap does. Listener writes its calls into a
 * string, which lets a test compare their order as well as their number.
 */
#include "engine/ui/UiMask.hpp"
#include "engine/visual/Frame.hpp"
#include "tests/engine/ui/CanvasFixture.hpp"

namespace talvora {
namespace {

// Records the pointer events that it receives.
class Listener : public Component,
                 public PointerDownHandler,
                 public PointerUpHandler,
                 public PointerClickHandler,
                 public PointerExitHandler,
                 public DropHandler {
 public:
  std::string story;
  void onPointerDown(PointerEvent&) override { story += "down "; }
  void onPointerUp(PointerEvent&) override { story += "up "; }
  void onPointerClick(PointerEvent& event) override { story += event.clicks == 2 ? "double " : "click "; }
  void onPointerExit(PointerEvent&) override { story += "exit "; }
  void onDrop(PointerEvent& event) override { story += "drop:" + event.dragging->name + " "; }
};

// The empty handler is enough to make an element draggable; the drop itself is reported to the
// element under the finger.
class Draggable : public Component, public DragHandler {
 public:
  void onDrag(PointerEvent&) override {}
};

using PointerTest = CanvasFixture;

TEST_F(PointerTest, TheNearestHandlerReceivesDownUpAndClickBeforeTheTap) {
  Image& panel = ui::makeImage(canvas, "panel", {300, 300});
  auto& listener = panel.object().add<Listener>();
  // The icon has no handlers, so its events go up to the Listener on the panel.
  ui::makeImage(panel.object(), "icon", {50, 50});
  gestures.fingerTap.Add([&](const Finger& finger) { listener.story += finger.overUi ? "tap-on-ui " : "tap "; });
  user.tap("icon");
  EXPECT_EQ(listener.story, "down up click exit tap-on-ui ");
  listener.story.clear();
  // The panel covers 490 to 790 by 210 to 510 pixels in the middle of the screen, so this tap
  // misses it and only the gesture is reported.
  user.tap({5, 5});
  EXPECT_EQ(listener.story, "tap ");
}

TEST_F(PointerTest, TheDragDistanceDependsOnTheScreenSize) {
  int taps = 0;
  gestures.fingerTap.Add([&](const Finger&) { ++taps; });
  for (const float density : {1, 3}) {
    system.setScreen(Vec2(1280, 720) * density);
    user.press(Vec2(100) * density);
    // The finger moves 9 pixels at density 1 and 27 at density 3. Both must still count as taps,
    // so a fixed limit in pixels that suits the first screen could fail on the second.
    user.move(Vec2(109, 100) * density);
    user.release();
  }
  EXPECT_EQ(taps, 2);
}

TEST_F(PointerTest, ASecondTapIsMarkedAfterItsTargetHasDisappeared) {
  bool missed = false;
  gestures.fingerTap.Add([&](const Finger& finger) { missed = finger.missedUi; });
  // Each case gives the seconds between the taps, the offset of the second tap, whether the button
  // disappears in between, and the expected missedUi. Only a quick tap close to a button that has
  // gone is marked: 200 pixels aside is too far, and 0.6 seconds is too late.
  const struct {
    double pause;
    Vec2 aside;
    bool goes, misses;
  } cases[]{
      {0.2, {10, 0}, true, true}, {0.2, {10, 0}, false, false}, {0.2, {200, 0}, true, false}, {0.6, {}, true, false}};
  for (const auto& [pause, aside, goes, misses] : cases) {
    Object& button = ui::makeImage(canvas, "button", {100, 100}).object();
    const Vec2 middle = *user.screenReader().centreOf(button);
    user.tap(middle);
    if (goes) button.setActive(false);
    user.wait(pause);
    user.tap(middle + aside);
    EXPECT_EQ(missed, misses) << pause << " " << aside.x << " " << goes;
    button.setActive(false);
    // Keeps the taps of this case from being paired with those of the next.
    user.wait(1);
  }
}

// A row that a list may reuse for another item. A changed contentKey() tells the UI system that
// the same object now shows something else.
class ListRow : public Component, public PointerClickHandler, public ReusedRow {
 public:
  int clicks = 0;
  std::int64_t item = 1;
  void onPointerClick(PointerEvent&) override { ++clicks; }
  std::int64_t contentKey() const override { return item; }
};

TEST_F(PointerTest, ASecondTapDoesNotClickANewElement) {
  auto& row = ui::makeImage(canvas, "row", {100, 100}).object().add<ListRow>();
  // Taps the same place twice, with a change and a pause in between, and returns how many of the
  // taps clicked the row. The wait at the start separates the pair from the previous one.
  const auto clicksOfTwoTaps = [&](double pause, const std::function<void()>& change) {
    user.wait(1);
    row.clicks = 0;
    const Vec2 middle = *user.screenReader().centreOf(row.object());
    user.tap(middle);
    change();
    user.wait(pause);
    user.tap(middle);
    return row.clicks;
  };
  const auto showNextItem = [&] { ++row.item; };
  const auto showAnew = [&] {
    row.object().setActive(false);
    row.object().setActive(true);
  };
  EXPECT_EQ(clicksOfTwoTaps(0.2, [] {}), 2);
  // The object is the same, but its key went from 1 to 2, so the second tap was meant for the old
  // item and is dropped.
  EXPECT_EQ(clicksOfTwoTaps(0.2, showNextItem), 1);
  EXPECT_EQ(clicksOfTwoTaps(0.2, showAnew), 1);
  // After half a second the user has had time to see the new item, and the tap counts again.
  EXPECT_EQ(clicksOfTwoTaps(0.5, showNextItem), 2);
  struct Dialogue : Component, TakesQuickTaps {};
  // TakesQuickTaps exempts an element from this protection, so even a row that has just appeared
  // is clicked.
  row.object().add<Dialogue>();
  EXPECT_EQ(clicksOfTwoTaps(0.2, showAnew), 2);
}

TEST_F(PointerTest, TwoQuickClicksOnOneElementAreADoubleClick) {
  auto& left = ui::makeImage(canvas, "left", {100, 100}).object().add<Listener>();
  Image& other = ui::makeImage(canvas, "right", {100, 100});
  other.rect().setAnchoredPosition({200, 0});
  auto& right = other.object().add<Listener>();
  for (const char* what : {"left", "left", "left", "right"}) user.tap(what);
  // The third quick tap starts a new count instead of making another double click: 1, 2, 1. The
  // tap on the other element is a single click, although it follows just as quickly.
  EXPECT_EQ(left.story, "down up click exit down up double exit down up click exit ");
  EXPECT_EQ(right.story, "down up click exit ");
  user.wait(0.6);
  user.tap("right");
  EXPECT_TRUE(right.story.ends_with("click exit "));
}

TEST_F(PointerTest, AButtonClicksOnlyIfPressedAndReleasedOverIt) {
  Button& button = ui::makeButton(canvas, "OK");
  int clicks = 0;
  button.clicked.Add([&] { ++clicks; });
  const Vec2 middle = *user.screenReader().centreOf(button.object());
  user.tap("OK");
  EXPECT_EQ(clicks, 1);
  EXPECT_EQ(system.selected(), &button.object());

  user.press(middle);
  EXPECT_TRUE(button.isPressed());
  user.move(middle + Vec2(0, 200));
  // Leaving the button ends its pressed look while the finger is still down, and the release out
  // there adds no click.
  EXPECT_FALSE(button.isPressed());
  user.release();
  EXPECT_EQ(clicks, 1);

  button.setInteractable(false);
  Frame greyed;
  system.paint(greyed);
  // The highest byte of a packed colour is its opacity; less than 255 shows that the disabled
  // button is painted translucent.
  EXPECT_LT(greyed.views.back().vertices.front().colour >> 24, 255u);
  user.tap("OK");
  EXPECT_EQ(clicks, 1);
  user.tap({5, 5});
  EXPECT_EQ(system.selected(), nullptr);
}

class Screen : public Component {
 public:
  int calls = 0, tab = 0;
  void OnClickClose() { ++calls; }
  void OnClickTab(int number) { tab = number; }
  static void Describe(TypeInfo<Screen>& type) {
    type.operation("OnClickClose", &Screen::OnClickClose).operation("OnClickTab", &Screen::OnClickTab);
  }
};

TEST_F(PointerTest, ClearingListenersKeepsTheTemplatesCalls) {
  auto& screen = canvas.add<Screen>();
  Button& button = ui::makeButton(canvas, "Close");
  // A call is the name of an operation, optionally followed by its argument: "OnClickTab 2" calls
  // OnClickTab(2) on the Screen above the button.
  button.type().field("clickCalls")->set(button, Value::List{Value("OnClickClose"), Value("OnClickTab 2")});
  int added = 0;
  button.clicked.Add([&] { ++added; });
  user.tap("Close");
  // Removes the listener added in code, but not the calls set in the field. After two taps the
  // screen has therefore counted 2 and the listener 1.
  button.clicked.Clear();
  user.tap("Close");
  EXPECT_EQ(screen.calls, 2);
  EXPECT_EQ(screen.tab, 2);
  EXPECT_EQ(added, 1);
}

TEST_F(PointerTest, ACancelledTouchReleasesWithoutAClick) {
  auto& listener = ui::makeImage(canvas, "panel", {300, 300}).object().add<Listener>();
  user.press({640, 360});
  input.cancel();
  frame();
  EXPECT_EQ(listener.story, "down up exit ");
}

TEST_F(PointerTest, ADraggedObjectCanBeDropped) {
  Image& bag = ui::makeImage(canvas, "bag", {100, 100});
  auto& listener = bag.object().add<Listener>();
  Image& item = ui::makeImage(canvas, "item", {50, 50});
  item.rect().setAnchoredPosition(Vec2(-300, 0));
  item.object().add<Draggable>();
  user.drag(user.waitForTapPoint("item"), {300, 0}, 0.2);
  // The press began on the item, so the bag gets neither "down" nor "click", only the drop and the
  // exit.
  EXPECT_EQ(listener.story, "drop:item exit ");
}

TEST_F(PointerTest, AMasksHoleLetsPointersThrough) {
  Button& target = ui::makeButton(canvas, "Here");
  RectTransform& hole = ui::makeRect(canvas, "hole", {100, 100});
  hole.object().add<UiMask>().setHole(true);
  // The dark image covers the whole screen, but the mask cuts out the 100 x 100 rectangle in the
  // middle. The point at 640 lies in the hole; the one at 500 is 140 pixels left of the centre,
  // beyond the hole's half width of 50.
  Image& dark = ui::makeImage(hole.object(), "dark", {2000, 2000});
  EXPECT_TRUE(system.hitsAt({640, 360}).front().object->isChildOf(target.object()));
  EXPECT_EQ(system.hitsAt({500, 360}).front().object.get(), &dark.object());
}

TEST_F(PointerTest, TransparentPixelsLetPointersThroughEvenIfStretched) {
  Picture picture(30, 30, {1, 1, 1, 1});
  for (int i = 0; i < 10; ++i) picture.paste(Picture(10, 1), 0, i);  // transparent in the upper left corner
  Image& image = ui::makeImage(canvas, "image", {300, 300});
  image.setSprite(Sprite(std::make_shared<Texture>(picture), {{0, 0}, {30, 30}}, {10, 10, 10, 10}));
  image.setHitAlpha(0);
  EXPECT_FALSE(image.blocksPointerAt({-100, 100}));  // inside the corner if it is stretched with the rectangle
  // Stretched tenfold, the transparent corner of 10 pixels covers x from -150 to -50. Sliced, the
  // border keeps its size and the corner ends at -140, so -100 now blocks while -145 still
  // doesn't.
  image.setType(Image::Type::Sliced);
  EXPECT_TRUE(image.blocksPointerAt({-100, 100}));
  EXPECT_FALSE(image.blocksPointerAt({-145, 145}));
  EXPECT_TRUE(image.blocksPointerAt({145, 145}));
}

}  // namespace
}  // namespace talvora
