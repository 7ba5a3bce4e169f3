/*
 * Checks tab strips, two kinds of scrolling list, a strip with draggable items and a cost slot by
 * building them from template text and driving them with simulated time and touches. The fixture
 * parses the text, places the result on the main layer and hands back the wanted component.
 * Results are read through the screen reader, which looks objects up by name, or from one shared
 * string that callbacks append to, so its text also proves the order of events.
 */
#include "client/state/GameData.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/ui/kit/CostSlot.hpp"
#include "client/ui/kit/DragOutList.hpp"
#include "client/ui/kit/GridList.hpp"
#include "client/ui/kit/TabStrip.hpp"
#include "client/ui/kit/UnevenList.hpp"
#include "engine/assets/TemplateReader.hpp"
#include "engine/platform/Files.hpp"
#include "tests/client/ui/framework/UiFixture.hpp"
#include "tests/support/SampleIds.hpp"
#include "tests/support/TestPaths.hpp"
#include "tests/support/world/SampleTables.hpp"

namespace talvora {
namespace {

class KitTest : public UiFixture {
 protected:
  // Shows a template, which may use the game's own parts. All sprites are blank.
  template <class T>
  T& Show(const std::string& source) {
    // The parent is the main layer, so the widget is laid out and touched like a real screen.
    Object& shown = Read(source)->instantiate(&ui.LayerRect(Layer::Main).object());
    Frames(0.1f);
    // The result is dereferenced unchecked, so the template has to contain a T.
    return *shown.getInChildren<T>(true);
  }
  // Turns template text into a template. A mistake in the text becomes a test failure through the
  // reader's error callback.
  std::shared_ptr<Template> Read(const std::string& source) {
    const auto find = [this](std::type_index type, const std::string& path) -> Asset {
      // Anything that isn't a template is answered with a new blank sprite, so no image has to
      // exist for these tests.
      if (type != typeid(Template)) return std::make_shared<Sprite>();
      // Parts such as UI/Parts/Tab are read from the content folder by calling Read again, so a
      // part may itself refer to further parts.
      return Read(Files().read(TestPaths::Sources() / "content/assets" / (path + ".template")).value());
    };
    TemplateReader reader(app.world(), find, [](const OutlineError& error) { ADD_FAILURE() << error.what(); });
    return reader.readTemplate(Outline::parse(source));
  }
  Vec2 Centre(std::string_view what) { return *user.screenReader().centreOf(*user.screenReader().find(what)); }
  // Serves as the fill callback of both list types, so a test can look up cell 30 as "No30".
  static void Name(int number, Object& view) { view.name = "No" + std::to_string(number); }

  std::string told;
};

TEST_F(KitTest, TabsSwitchPagesAndReportOnlyChangesByThePlayer) {
  auto& strip = Show<TabStrip>(R"(
Strip
  + HorizontalLayout
  + TabStrip Tabs First Second
    Pages FirstPage SecondPage
  First from UI/Parts/Tab
  Second from UI/Parts/Tab
  FirstPage
  SecondPage
)");
  strip.Chosen.Add([this](int tab) { told += std::to_string(tab); });
  // The first page is already open, so tapping First reports nothing. Second then reports 1, and
  // tapping it again changes nothing, which leaves "1".
  for (const char* tab : {"First", "Second", "Second"}) user.tap(tab);
  EXPECT_TRUE(user.screenReader().find("SecondPage") && user.screenReader().find("Second/On"));
  EXPECT_FALSE(user.screenReader().find("FirstPage") || user.screenReader().find("First/On"));
  // A switch made by code shows the page but must not call Chosen, so the string checked below is
  // still "1".
  strip.Select(0);
  EXPECT_TRUE(user.screenReader().find("FirstPage"));
  EXPECT_EQ(told, "1");
}

TEST_F(KitTest, AGridHidesTheCellsBeyondItsEnd) {
  auto& grid = Show<GridList>(R"(
List
  + RectTransform sizeDelta 300 250
  + ScrollRect content Content
  Content
    + RectTransform anchorMin 0 1 anchorMax 1 1 pivot 0.5 1 sizeDelta 0 0
    + GridList m_ItemBase Row
    Row
      + RectTransform anchorMin 0.5 1 anchorMax 0.5 1 pivot 0.5 1 sizeDelta 300 100
      Left
      Middle
      Right
)");
  grid.SetCells(31, Name);
  // A row holds three cells, so 31 cells need 11 rows of 100 units each, which makes 1100.
  EXPECT_EQ(grid.rect().height(), 1100);
  grid.ScrollToEnd();
  Frames(0.1f);
  ASSERT_TRUE(user.screenReader().find("No30"));
  // Cell 30 is the first in the eleventh row, because the ten rows before it hold cells 0 to 29.
  // Its two neighbours have no cell to show and must be inactive.
  const auto& lastRow = user.screenReader().find("No30")->parent()->children();
  EXPECT_FALSE(lastRow[1]->isActive() || lastRow[2]->isActive());
}

TEST_F(KitTest, UnevenRowsHaveNoGapsAndOnlyVisibleOnesHaveViews) {
  auto& list = Show<UnevenList>(R"(
List
  + RectTransform sizeDelta 300 200
  + ScrollRect content Content horizontal false
  Content
    + RectTransform anchorMin 0 1 anchorMax 1 1 pivot 0.5 1 sizeDelta 0 0
    + UnevenList Row Row
    Row
      + RectTransform anchorMin 0 1 anchorMax 1 1 pivot 0.5 1 sizeDelta 0 50
      + Text fontSize 20 wraps true
)");
  // Measures row 0 as if it held the given words, before the list has any rows.
  const auto heightOf = [&](const char* words) {
    return list.Measure(0, [words](int, Object& view) { view.get<Text>()->setText(words); });
  };
  EXPECT_GT(heightOf("one\ntwo\nthree"), 2 * heightOf("one"));

  std::vector<float> heights;
  // Even rows are 30 high and odd rows 120, so a pair takes 150 and all 1000 rows take 75000.
  for (int row = 0; row < 1000; ++row) heights.push_back(row % 2 ? 120 : 30);
  list.SetRows(heights, Name);
  // The view is 200 high. Row 3 spans 180 to 300 and is partly visible, while row 4 starts at 300
  // and must have no view.
  EXPECT_TRUE(user.screenReader().find("No3") && !user.screenReader().find("No4") && !list.IsAtEnd());
  list.ScrollToEnd();
  Frames(0.1f);
  // At the end the view covers 74800 to 75000. Row 997 spans 74730 to 74850 and reaches into it,
  // but row 996 ends at 74730.
  EXPECT_TRUE(user.screenReader().find("No997") && !user.screenReader().find("No996") && list.IsAtEnd());
  // The last row is 120 high, so its top lies at 74880, counted downwards as a negative y.
  EXPECT_EQ(rectOf(*user.screenReader().find("No999"))->anchoredPosition().y, -(75000 - 120));
  EXPECT_LE(list.object().children().size(), 5u);

  list.SetRows({}, Name);
  EXPECT_FALSE(user.screenReader().find("No999"));
}

TEST_F(KitTest, AFingerScrollsTheListUntilItDragsAnItemOut) {
  auto& strip = Show<DragOutList>(R"(
Strip
  + RectTransform sizeDelta 400 100
  + DragOutList content Content vertical false
  Content
    + RectTransform anchorMin 0 0 anchorMax 0 1 pivot 0 0.5 sizeDelta 2000 0
    Spoon
      + RectTransform anchorMin 0 0.5 anchorMax 0 0.5 anchoredPosition 300 0 0
      + Image
)");
  bool mayCarry = false;
  // Called when the finger leaves the strip with an item pressed. Unless StartItemDrag is called
  // here, no drop or cancellation follows.
  strip.OnLeave = [&](Object& pressed, PointerEvent&) {
    told += pressed.name + " ";
    if (mayCarry) strip.StartItemDrag();
  };
  strip.OnDrop = [this](PointerEvent&) { told += "dropped "; };
  strip.OnCancel = [this] { told += "cancelled "; };

  user.drag(user.waitForTapPoint("Spoon"), {0, -200}, 0.2);
  // Reads and empties the record, so the later check starts from nothing.
  EXPECT_EQ(std::exchange(told, ""), "Spoon ");

  mayCarry = true;
  const Vec2 start = Centre("Spoon");
  user.press(start);
  // The finger first moves sideways, which scrolls, and then 120 down, which takes the item out of
  // the strip.
  for (const Vec2 way : {Vec2(-30, 0), Vec2(-80, 0), Vec2(-80, -120)}) user.move(start + way);
  const Vec2 scrolled = Centre("Spoon");
  EXPECT_LT(scrolled.x, start.x - 30);
  // Once the item is being dragged, another 220 units sideways must not scroll the list. The later
  // comparison of positions proves this, even after half a second.
  user.move(start + Vec2(-300, -120));
  user.release();
  Frames(0.5f);
  EXPECT_EQ(Centre("Spoon"), scrolled);

  user.press(scrolled);
  user.move(scrolled - Vec2(0, 120));
  // Hiding the strip in the middle of a drag has to end it with a cancellation, not a drop.
  strip.object().setActive(false);
  EXPECT_EQ(told, "Spoon dropped Spoon cancelled ");
}

TEST_F(KitTest, ACostSlotShowsIfThePlayerHasTooLittle) {
  loadSampleTables();
  GameData::Instance().Init();
  Items().AddItem(sample::Timber, 3, 0, false);
  auto& slot = Show<CostSlot>("Holder\n  + RectTransform\n  Slot from UI/Parts/CostSlot");
  // The reference stays valid for all three calls, as they refill the same slot.
  const Text& amount = *slot.object().child("Amount")->get<Text>();
  slot.ShowItem(sample::Timber, 3);
  EXPECT_TRUE(amount.text() == "3/3" && !slot.IsInsufficient() && !user.screenReader().find("Slot/Dim"));
  // With 3 owned and 4 needed, just the owned number is coloured, and the dimming object appears.
  slot.ShowItem(sample::Timber, 4);
  EXPECT_TRUE(amount.text() == "<color=#DF3905>3</color>/4" && slot.IsInsufficient() &&
              user.screenReader().find("Slot/Dim"));
  // An id of -1 means there is no item: the whole slot disappears and doesn't count as
  // insufficient, although 4 are asked for.
  slot.ShowItem(-1, 4);
  EXPECT_FALSE(slot.IsInsufficient() || user.screenReader().find("Slot"));
}

}  // namespace
}  // namespace talvora
