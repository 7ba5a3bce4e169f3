#include "engine/ui/PlainScreen.hpp"
#include "tests/engine/ui/UiFixture.hpp"

namespace talvora {
namespace {

class UICoins : public Component {
 public:
  Ref<Text> TextAmount;
  static void Describe(TypeInfo<UICoins>& type) { type.field("TextAmount", &UICoins::TextAmount); }
};

class UIBakery : public Component {
 public:
  Ref<Text> TextTitle;
  Ref<Button> ButtonBuy;
  std::vector<Ref<Image>> Cakes;
  Ref<UICoins> Coins;
  int price = 0;
  int bought = 0, closed = 0, waved = 0;
  void OnClickBuy() { ++bought; }
  void OnClickClose() { ++closed; }
  void OnClickWave() { ++waved; }
  static void Describe(TypeInfo<UIBakery>& type) {
    type.field("TextTitle", &UIBakery::TextTitle).field("ButtonBuy", &UIBakery::ButtonBuy);
    type.field("Cakes", &UIBakery::Cakes).field("Coins", &UIBakery::Coins).field("price", &UIBakery::price);
    type.operation("OnClickBuy", &UIBakery::OnClickBuy).operation("OnClickClose", &UIBakery::OnClickClose);
    type.operation("OnClickWave", &UIBakery::OnClickWave);
  }
};

class PlainScreenTest : public UiFixture {};

TEST_F(PlainScreenTest, CanBeReadAndUsed) {
  TypeTable::add<UICoins>();
  Template plain(world, "UIBakery");
  makePlainScreen(plain.root(), TypeTable::add<UIBakery>());
  Object& screen = plain.instantiate(&canvas);
  frame();
  const UIBakery& bakery = *screen.get<UIBakery>();
  EXPECT_EQ(bakery.TextTitle->text(), "Title");
  EXPECT_EQ(bakery.Cakes.size(), 3u);
  EXPECT_EQ(bakery.Coins->TextAmount->text(), "Amount");

  EXPECT_TRUE(driver.tap("ButtonBuy"));
  EXPECT_TRUE(driver.tap("Wave"));
  EXPECT_TRUE(driver.tap("Close"));
  EXPECT_EQ(bakery.bought + bakery.waved + bakery.closed, 3);
}

}  // namespace
}  // namespace talvora
