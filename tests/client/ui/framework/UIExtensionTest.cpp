/*
 * Tests that a name can be put inside formatted text without its own tags taking effect, and that
 * an image button reports taps once it is initialised.
 */
#include "client/ui/framework/core/UIExtension.hpp"
#include "client/ui/framework/widgets/UIImageButton.hpp"
#include "tests/client/ui/framework/UiFixture.hpp"
#include "tests/support/widgets/Widgets.hpp"

namespace talvora {
namespace {

using UIExtensionTest = UiFixture;

TEST_F(UIExtensionTest, TagsInANameAreShownAsText) {
  // The names try to open a tag, to close the surrounding colour, to leave a tag behind when an
  // inner one is removed, and to join with the closing tag that follows.
  for (const std::string name : {"<size=900>Bo", "</color><b>Bo", "<<b>b>", "Bo<"}) {
    const TextLayout layout("<color=#FF0000>" + UIExtension::EscapeTags(name) + "</color>", {});
    std::string read;
    for (const TextLayout::Letter& letter : layout.letters()) {
      read += letter.cluster;
      EXPECT_TRUE(letter.colour.r == 1 && !letter.bold && letter.size == TextStyle().size) << name;
    }
    EXPECT_EQ(read, name);
  }
}

TEST_F(UIExtensionTest, AnImageButtonReportsTapsAfterInit) {
  Object& nest = ui::makeRect(ui.LayerRect(UIManager::Layer::World).object(), "Nest").object();
  ui::makeImage(nest, "Button", {80, 80}).object().add<Button>();
  auto& button = nest.add<UIImageButton>();
  int taps = 0;
  // There is no callback yet, so this tap must be harmless and uncounted.
  user.tap("Button");
  button.Init("", [&] { ++taps; });
  user.tap("Button");
  EXPECT_EQ(taps, 1);
}

}  // namespace
}  // namespace talvora
