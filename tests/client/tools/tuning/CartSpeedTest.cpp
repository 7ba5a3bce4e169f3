/*
 * Loads the cart speed editor scene from packed content and operates it as a user would, with
 * taps, typing and right clicks. The tests check that the fields and the slider change the
 * selected cart, and that movement orders go to that cart alone. They create their carts with the
 * editor's own buttons.
 */
#include "apps/playthrough/player/InputSimulator.hpp"
#include "client/state/map/CartState.hpp"
#include "client/tools/tuning/UICartSpeedEditor.hpp"
#include "engine/anim/Animator.hpp"
#include "tests/client/foundation/TestGame.hpp"
#include "tests/support/TestPaths.hpp"
#include "tests/support/packed/PackedContent.hpp"

namespace talvora {
namespace {

class CartSpeedTest : public TestGame {
 protected:
  void configure(AppSettings& settings) override {
    settings.builtInAssets = TestPaths::PackedContent() / "resources.bundle";
  }
  void SetUp() override {
    LoadPackedContent(app());
    world().loadScene("CartSpeedEditor");
    user.wait(0.2);
  }

  void Tap(const std::string& what) { user.tap(what); }
  void Write(const std::string& field, const std::string& text) {
    Tap(field);
    // Clears the old text first; five presses are enough for texts of up to five characters, such
    // as "200" or "12.5".
    for (int i = 0; i < 5; ++i) user.key(Key::Backspace);
    user.type(text);
    user.key(Key::Enter);
  }
  std::string Shown(const std::string& field) { return user.screenReader().find(field)->get<InputField>()->text(); }
  void Order(Vec3 place) { user.rightClick(*user.screenReader().toScreen(place)); }
  std::vector<CartSpeed*> Carts() { return world().findAll<CartSpeed>(); }

  static constexpr float Frame = 1 / 30.0f;
  // The simulator advances the game in steps of this length, so wait(0.2) takes about six frames.
  InputSimulator user{world(), [this] { frames(1, Frame); }, Frame};
};

const Vec3 Start(374, -24, 244);

TEST_F(CartSpeedTest, TheFieldsChangeTheSelectedCart) {
  Write("Speed/Field", "70");  // ignored, because no cart is selected yet
  Tap("ButtonDelete");
  Tap("ButtonCreate");
  ASSERT_EQ(Carts().size(), 1u);
  CartSpeed& cart = *Carts().front();
  // A new cart shows 50 here, so the 70 typed before it existed has left no trace.
  EXPECT_EQ(Shown("Speed/Field"), "50");
  EXPECT_EQ(Shown("Acceleration/Field"), "80");
  EXPECT_EQ(Shown("Cornering/Field"), "200");
  EXPECT_EQ(Shown("AnimationSpeed/Field"), "1");

  Write("Speed/Field", "70");
  Write("Cornering/Field", "90");
  Write("AnimationSpeed/Field", "12.5");
  EXPECT_EQ(cart.Agent().speed, 70);
  EXPECT_EQ(cart.Agent().angularSpeed, 90);
  EXPECT_EQ(cart.AnimatorMain()->speed, 12.5f);
  user.screenReader().find("Speed/Field")->get<InputField>()->setText("12.5");
  EXPECT_EQ(cart.Agent().speed, 70) << "whole numbers only";
  user.screenReader().find("Scale/Slider")->get<Slider>()->setValue(1.234f);
  EXPECT_EQ(cart.object().localScale(), Vec3(1.234f));
  EXPECT_EQ(user.screenReader().find("Scale/Value")->get<Text>()->text(), "1.23");
}

TEST_F(CartSpeedTest, OnlyTheSelectedCartFollowsClicks) {
  Tap("ButtonCreate");
  CartSpeed& first = *Carts().front();
  Order(Start + Vec3(20, 0, 0));
  user.wait(0.2);
  EXPECT_TRUE(first.AnimatorMain()->getBool("Move"));
  user.wait(3);
  EXPECT_FALSE(first.AnimatorMain()->getBool("Move"));
  EXPECT_NEAR(first.object().position().x, Start.x + 20, 0.5f);

  Tap("ButtonCreate");
  Order(Start + Vec3(-20, 0, 0));
  user.wait(3);
  EXPECT_NEAR(first.object().position().x, Start.x + 20, 0.5f);
  // Aims two units above the cart's position, which selects the first cart again in place of the
  // second.
  user.tap(*user.screenReader().toScreen(first.object().position() + Up * 2.0f));
  EXPECT_TRUE(first.IsSelect);
  Order(Start);
  user.wait(3);
  EXPECT_NEAR(first.object().position().x, Start.x, 0.5f);

  Tap("ButtonDelete");
  user.wait(0.1);
  ASSERT_EQ(Carts().size(), 1u);
  // The deleted cart was the first, so the remaining one must stay where its own order took it, 20
  // to the left of the start.
  Order(Start);
  user.wait(3);
  EXPECT_NEAR(Carts().front()->object().position().x, Start.x - 20, 0.5f) << "no cart is selected";
}

}  // namespace
}  // namespace talvora
