/*
 * Opens a screen that has no designed template: makePlainScreen fills a new template with elements
 * for the fields and operations that the screen's type registers. UIStall and PriceTag provide
 * these registrations, and the test then uses an instance as a player would, by looking for texts
 * and tapping buttons.
 */
#include "engine/ui/plain/PlainScreen.hpp"
#include "tests/engine/ui/UiFixture.hpp"

namespace talvora {
namespace {

class PriceTag : public Component {
 public:
  Ref<Text> TextPrice;
  static void Describe(TypeInfo<PriceTag>& type) { type.field("TextPrice", &PriceTag::TextPrice); }
};

class UIStall : public Component {
 public:
  Ref<Text> TextTitle;
  Ref<Button> ButtonBuy;
  Ref<Object> PanelGoods;
  std::vector<Ref<PriceTag>> Tags;
  std::string story;

  // The reference is used without a check, so it must be filled in before onCreated runs.
  void onCreated() override { TextTitle->setText("Fresh apples"); }
  void OnClickBuy() { story += "buy "; }
  void OnClickHaggle() { story += "haggle "; }
  void OnClickClose() { object().setActive(false); }
  static void Describe(TypeInfo<UIStall>& type) {
    type.field("TextTitle", &UIStall::TextTitle)
        .field("ButtonBuy", &UIStall::ButtonBuy)
        .field("PanelGoods", &UIStall::PanelGoods)
        .field("Tags", &UIStall::Tags)
        .operation("OnClickBuy", &UIStall::OnClickBuy)
        .operation("OnClickHaggle", &UIStall::OnClickHaggle)
        .operation("OnClickClose", &UIStall::OnClickClose);
  }
};

using PlainScreenTest = UiFixture;

TEST_F(PlainScreenTest, AScreenWithoutATemplateCanBeOpenedAndUsed) {
  Template plain(world, "UIStall");
  makePlainScreen(plain.root(), TypeTable::add<UIStall>());
  auto& stall = *plain.instantiate(&canvas).get<UIStall>();
  driver.frames(2);
  ASSERT_EQ(stall.Tags.size(), 4u);
  EXPECT_TRUE(stall.Tags[3]->TextPrice && stall.PanelGoods);
  EXPECT_TRUE(driver.find("Fresh apples"));
  EXPECT_TRUE(driver.tap("ButtonBuy"));
  // Scrolls to the end to bring the remaining buttons into reach. "Haggle" comes from the
  // operation alone, since UIStall has no Button field for it.
  stall.object().getInChildren<ScrollRect>()->setNormalisedPosition({0, 0});
  frame();
  EXPECT_TRUE(driver.tap("Haggle"));
  EXPECT_EQ(stall.story, "buy haggle ");
  EXPECT_TRUE(driver.tap("Close"));
  EXPECT_FALSE(stall.object().isActive());
}

}  // namespace
}  // namespace talvora
