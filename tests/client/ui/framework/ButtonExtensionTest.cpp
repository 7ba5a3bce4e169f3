/*
 * Tests a button with simulated fingers and keys: repeating while held, cancelled taps, the back
 * key, the press animation and transparent pixels. Make puts a button on the main layer and counts
 * its clicks, and the tests steer it through the user and let frames pass.
 */
#include "client/ui/framework/widgets/ButtonExtension.hpp"
#include "tests/client/ui/framework/UiFixture.hpp"
#include "tests/support/widgets/Widgets.hpp"

namespace talvora {
namespace {

class ButtonExtensionTest : public UiFixture {
 protected:
  ButtonExtension& Make(bool isBackButton = false) {
    Object& object = ui::makeRect(ui.LayerRect(UIManager::Layer::Main).object(), "Buy", {200, 100}).object();
    // Inactive until it is fully set up, so that IsBackButton already has its value when the
    // button is first shown.
    object.setActive(false);
    auto& button = object.add<ButtonExtension>();
    ui::dress(button, "Buy");
    button.IsBackButton = isBackButton;
    button.clicked.Add([this] { ++clicks; });
    object.setActive(true);
    return button;
  }
  // Shared by all buttons of a test. Tests with two buttons add a second counter to one of them to
  // tell them apart.
  int clicks = 0;
};

TEST_F(ButtonExtensionTest, AHeldButtonRepeatsFasterAndFasterAndDoesntClickOnRelease) {
  ButtonExtension& button = Make();
  button.IsRepeat = true;
  const Vec2 middle = *user.screenReader().centreOf(button.object());
  user.tap(middle);
  EXPECT_EQ(clicks, 1);
  user.press(middle);
  Frames(1);  // clicks after 0.5 s and 0.9 s
  // One from the tap and two from holding. The release adds none, because the button has already
  // repeated.
  EXPECT_EQ(clicks, 3);
  EXPECT_GT(button.object().localScale().x, 1.1f);
  user.release();
  Frames(2);
  EXPECT_EQ(clicks, 3);
  EXPECT_FLOAT_EQ(button.object().localScale().x, 1);
}

TEST_F(ButtonExtensionTest, ASecondFingerSuppressesTheClickButStillEndsTheRepeat) {
  ButtonExtension& button = Make();
  button.IsRepeat = true;
  const Vec2 middle = *user.screenReader().centreOf(button.object());
  user.press(middle, 1);
  Frames(0.6f);
  user.press({5, 5}, 2);
  user.release();
  // Taken after the release, so any increase in the next two seconds means that the repeat is
  // still running.
  const int before = clicks;
  Frames(2);
  EXPECT_EQ(clicks, before);
  user.release(2);
}

TEST_F(ButtonExtensionTest, AFingerThatHasLeftDoesntClick) {
  const Vec2 middle = *user.screenReader().centreOf(Make().object());
  user.press(middle);
  user.move({5, 5});
  // Coming back doesn't revive the press: leaving has already cancelled the click.
  user.move(middle);
  user.release();
  EXPECT_EQ(clicks, 0);
}

TEST_F(ButtonExtensionTest, TheBackKeyClicksTheButtonShownLast) {
  Make(true);
  int below = clicks;
  ButtonExtension& upper = Make(true);
  // Counts the upper button alone, while clicks counts both. The first Escape raises both
  // counters; the second, with the upper button hidden, raises only clicks, to 2.
  upper.clicked.Add([&below] { ++below; });
  user.key(Key::Escape);
  EXPECT_EQ(below, 1);
  upper.object().setActive(false);
  user.key(Key::Escape);
  EXPECT_EQ(below, 1);
  EXPECT_EQ(clicks, 2);
}

TEST_F(ButtonExtensionTest, TheBackKeyClicksAPopupBeforeAScreenThatOpenedBehindIt) {
  ButtonExtension& popup = Make(true);
  // On the popup layer but shown earlier than the next button, so the layer must count for more
  // than the order of showing.
  popup.object().setParent(&ui.LayerRect(UIManager::Layer::Popup).object());
  int answers = 0;
  popup.clicked.Add([&answers] { ++answers; });
  Make(true);
  user.key(Key::Escape);
  EXPECT_EQ(answers, 1);
  popup.object().setActive(false);
  user.key(Key::Escape);
  EXPECT_EQ(answers, 1);
  EXPECT_EQ(clicks, 2);
}

TEST_F(ButtonExtensionTest, WithoutAnAnimationTheScaleIsSetImmediately) {
  ui.ButtonScale = 1;
  ButtonExtension& button = Make();
  user.tap(*user.screenReader().centreOf(button.object()));
  Frames(0.1f);
  EXPECT_EQ(clicks, 1);
  EXPECT_FLOAT_EQ(button.object().localScale().x, 1);
}

TEST_F(ButtonExtensionTest, TransparentCornersOfASlicedPictureDontClick) {
  // A frame of ten pixels in an atlas, whose lower left corner is transparent.
  Picture atlas(64, 64, {1, 1, 1, 1});
  // The sprite covers 20 to 50 in both directions, with y pointing down, so this patch is exactly
  // its lower left border piece.
  atlas.paste(Picture(10, 10), 20, 40);
  ButtonExtension& button = Make();
  button.IgnoreTransparentClick = true;
  // Keeps the size constant, so that both offsets from the corner stay valid after the first tap.
  button.UseScale = false;
  Image& image = *button.object().get<Image>();
  image.setSprite(Sprite(std::make_shared<Texture>(std::move(atlas)), {{20, 20}, {30, 30}}, {10, 10, 10, 10}));
  image.setType(Image::Type::Sliced);
  const Vec2 corner = button.rect().toScreen(button.rect().rect().min);
  user.tap(corner + Vec2(4, 4));
  EXPECT_EQ(clicks, 0);
  // Sixteen pixels are beyond the ten-pixel border. Stretched to a width of 200, the corner would
  // reach to about 66.
  user.tap(corner + Vec2(16, 4));  // would be transparent if the corner were stretched
  EXPECT_EQ(clicks, 1);
}

}  // namespace
}  // namespace talvora
