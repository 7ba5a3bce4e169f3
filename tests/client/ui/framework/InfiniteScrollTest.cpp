/*
 * Tests two scrolling lists that reuse a small set of row views instead of making one view per
 * row. Make builds a window, its content and a template row, ShowNumbers gives a list its row
 * count and filler, and Shown reads the visible texts back from the top. The tests then move the
 * content, directly or through the list's own calls, let frames pass, and compare texts, offsets
 * and the number of fills. The list that holds its own row data is tested last.
 */
#include "client/ui/framework/widgets/InfiniteScroll.hpp"
#include "client/ui/framework/widgets/InfiniteScrollEx.hpp"
#include "engine/ui/widgets/ScrollRect.hpp"
#include "engine/ui/widgets/Text.hpp"
#include "tests/client/ui/framework/UiFixture.hpp"
#include "tests/support/widgets/Widgets.hpp"

namespace talvora {
namespace {

constexpr float RowHeight = 100;

class ListLine : public InfiniteScrollEx::Item {
 public:
  // The cast throws std::bad_any_cast for anything but a std::string, so the tests wrap their
  // literals in std::string before adding them.
  void OnUpdate(int, const InfiniteScrollEx::ItemInfo& info) override {
    object().get<Text>()->setText(std::any_cast<std::string>(info));
  }
  static void Describe(TypeInfo<ListLine>&) {}
};

class InfiniteScrollTest : public UiFixture {
 protected:
  // Neither Init nor SetItems is called here, so a test can still change the template row first. A
  // second call builds a second window and points scroll at that one.
  template <class List>
  List& Make(float height = 700) {
    Object& window = ui::makeRect(ui.LayerRect(UIManager::Layer::Main).object(), "Window", {400, height}).object();
    scroll = &window.add<ScrollRect>();
    RectTransform& content = ui::makeRect(window, "Content", {400, 0});
    // Content and rows hang from the top left corner. The content's y therefore grows as the list
    // scrolls down, and a row's y falls by its distance from the top.
    content.setAnchor({0, 1});
    content.setPivot({0, 1});
    RectTransform& row = ui::makeRect(content.object(), "Row", {400, RowHeight});
    row.setAnchor({0, 1});
    row.setPivot({0, 1});
    row.object().add<Text>();
    row.object().add<ListLine>();
    auto& list = content.object().add<List>();
    list.m_ItemBase = row;
    return list;
  }
  void ShowNumbers(InfiniteScroll& list, std::size_t count) {
    list.SetItems(count, [this](int row, Object& view) {
      view.get<Text>()->setText(std::to_string(row));
      ++fills;
    });
  }
  // Returns the texts of the visible rows, from the top.
  std::string Shown(const RecyclingScroll& list) {
    // Sorting by the negated y puts the top row first, whatever the order of the children. Two
    // active views at the same height would count as one, the later replacing the earlier.
    std::map<float, std::string> byPlace;
    for (const Object* view : list.object().children()) {
      if (view->isActive()) byPlace[-rectOf(*view)->anchoredPosition().y] = view->get<Text>()->text();
    }
    std::string all;
    for (const auto& [place, text] : byPlace) all += text + " ";
    return all;
  }
  ScrollRect* scroll = nullptr;
  int fills = 0;
};

TEST_F(InfiniteScrollTest, HasOneMoreViewThanFitsHoweverManyRowsThereAre) {
  // The comma operator fills the list before Shown reads it, and the extra parentheses keep the
  // macro from taking the comma as an argument separator. 700 / 100 = 7 rows fit, and one more
  // view covers the row that is partly scrolled in.
  EXPECT_EQ((ShowNumbers(Make<InfiniteScroll>(), 10000), Shown(*app.world().findFirst<InfiniteScroll>())),
            "0 1 2 3 4 5 6 7 ");
  scroll->rect().setSizeDelta({400, 900});  // the player enlarges the window
  Frames(0.02f);
  EXPECT_EQ(Shown(*app.world().findFirst<InfiniteScroll>()), "0 1 2 3 4 5 6 7 8 9 ");
  // 750 / 100 = 7.5 is rounded down before the spare view is added, so the result is 7 + 1 = 8,
  // not 9.
  EXPECT_TRUE(Make<InfiniteScroll>(750).Init());
  EXPECT_EQ(app.world().findAll<InfiniteScroll>().back()->VisibleItemCount(), 8);
}

TEST_F(InfiniteScrollTest, FillsEachViewAtMostOnceHoweverFarItIsScrolled) {
  auto& list = Make<InfiniteScroll>();
  ShowNumbers(list, 10000);
  const auto scrollTo = [&](float offset) {
    fills = 0;
    list.rect().setAnchoredPosition(Vec2(0, offset));
    scroll->stopMovement();
    Frames(0.02f);
  };
  // At 250 the first row is 2. The views of rows 0 and 1 have left the window and are refilled as
  // 8 and 9, while the other six keep their texts.
  scrollTo(250);
  EXPECT_EQ(fills, 2);
  EXPECT_EQ(Shown(list), "2 3 4 5 6 7 8 9 ");
  // A long jump shares no row with the previous position, so all eight views are refilled, but the
  // thousands of rows passed on the way cost nothing.
  scrollTo(500050);
  EXPECT_EQ(fills, 8);
  EXPECT_EQ(list.CurrentItemNo(), 5000);
  // 499900 / 100 = 4999. Rows 5000 to 5006 are still held by views, so one fill is enough.
  scrollTo(499900);
  EXPECT_EQ(fills, 1);
  EXPECT_EQ(list.CurrentItemNo(), 4999);

  scroll->setMovement(ScrollRect::Movement::Unrestricted);
  scrollTo(-150);  // pulled past the start
  // -150 / 100 = -1.5 is rounded down to -2, not towards zero. Two of the eight views stand for
  // rows -2 and -1 and stay hidden, which leaves rows 0 to 5.
  EXPECT_EQ(list.CurrentItemNo(), -2);
  EXPECT_EQ(Shown(list), "0 1 2 3 4 5 ");
}

TEST_F(InfiniteScrollTest, ScrollsJustFarEnoughToShowARow) {
  auto& list = Make<InfiniteScroll>();
  ShowNumbers(list, 100);
  int completed = 0;
  const auto complete = [&] { ++completed; };
  // Row 6 ends at 700, the lower edge of the window, so nothing has to move and the callback comes
  // at once.
  list.ScrollToElementVisiblePosition(6, complete);
  EXPECT_EQ(completed, 1);
  // Row 9 ends at 1000, so the content stops at 1000 - 700 = 300. The movement takes between 0.5
  // and 0.7 seconds.
  list.ScrollToElementVisiblePosition(9, complete);
  Frames(0.5f);
  EXPECT_EQ(completed, 1);
  Frames(0.2f);
  EXPECT_EQ(completed, 2);
  EXPECT_FLOAT_EQ(list.rect().anchoredPosition().y, 300);
  list.ScrollToElementVisiblePosition(0, complete);
  Frames(0.7f);
  EXPECT_FLOAT_EQ(list.rect().anchoredPosition().y, 0);
  list.ScrollToEnd();
  Frames(0.02f);
  // The eight views hold the last eight rows, 100 - 8 = 92 to 99, and none is left for a row past
  // the end.
  EXPECT_EQ(Shown(list), "92 93 94 95 96 97 98 99 ");
}

TEST_F(InfiniteScrollTest, AReplacedScrollStillCallsItsCallbackOnce) {
  auto& list = Make<InfiniteScroll>();
  ShowNumbers(list, 100);
  std::string arrived;
  list.ScrollToElementVisiblePosition(9, [&] { arrived += "first "; });
  Frames(0.1f);
  // Replaces a movement in progress. The first callback must still come, before the second, and
  // the target is that of row 10: 1100 - 700 = 400.
  list.ScrollToElementVisiblePosition(10, [&] { arrived += "second "; });
  Frames(1);
  EXPECT_EQ(arrived, "first second ");
  EXPECT_FLOAT_EQ(list.rect().anchoredPosition().y, 400);
}

TEST_F(InfiniteScrollTest, InitDoesntCallTheOldFiller) {
  auto& list = Make<InfiniteScroll>();
  ShowNumbers(list, 100);
  fills = 0;
  // Init prepares the views but leaves them unfilled. The filler is kept, and UpdateList then
  // calls it once for each of the eight views.
  ASSERT_TRUE(list.Init());
  EXPECT_EQ(fills, 0);
  list.UpdateList();
  EXPECT_EQ(fills, 8);
}

TEST_F(InfiniteScrollTest, OnlySetScaleChangesTheDistanceOfRows) {
  auto& list = Make<InfiniteScroll>();
  list.m_ItemBase->object().setLocalScale(Vec3(0.9f));
  // The template already has this scale, so the distance stays at 100. The next call gives 100 *
  // 0.5 = 50, without the earlier 0.9 multiplied in.
  list.SetScale(Vec3(0.9f));
  EXPECT_FLOAT_EQ(list.ItemScale(), 100);
  list.SetScale({1, 0.5f, 1});
  EXPECT_FLOAT_EQ(list.ItemScale(), 50);
}

TEST_F(InfiniteScrollTest, AnInsertedRowAppearsWhenTheOthersHaveMoved) {
  auto& list = Make<InfiniteScroll>(300);
  ShowNumbers(list, 3);
  // This list knows only a count and a filler, so the callbacks pass the new count themselves: 4
  // after the insertion and 3 after the removal.
  list.InsertItem(1, [&] {
    ShowNumbers(list, 4);
    list.RemoveItem(0, [&] { ShowNumbers(list, 3); });  // called while the list iterates over its changes
  });
  Frames(0.1f);
  EXPECT_EQ(Shown(list), "0 2 ");
  Frames(1.2f);
  EXPECT_EQ(Shown(list), "0 1 2 ");
}

TEST_F(InfiniteScrollTest, RefusesRowsWithoutASize) {
  auto& list = Make<InfiniteScroll>();
  // With a row height of zero the number of rows that fit can't be calculated, so Init must return
  // false.
  list.m_ItemBase->setSizeDelta(Vec2(0));
  EXPECT_FALSE(list.Init());
}

TEST_F(InfiniteScrollTest, RowsSlideToTheirNewPositions) {
  auto& list = Make<InfiniteScrollEx>(500);
  list.AddItem(std::string("x"), false);
  EXPECT_TRUE(list.Init());
  // Init drops the items added before it: "x" doesn't come back after RefreshList either.
  EXPECT_EQ(Shown(list), "");
  for (const char* name : {"a", "b", "c", "d", "e"}) list.AddItem(std::string(name), false);
  list.RefreshList();
  EXPECT_EQ(Shown(list), "a b c d e ");

  int completed = 0;
  list.InsertItem(4, std::string("new"), [&] { ++completed; });
  // The insertion gives a b c d new e, and the move gives a new b c d e. Until the rows have slid
  // apart, the new one isn't shown.
  list.MoveItem(4, 1);  // the inserted row, which is still moving
  Frames(0.1f);
  EXPECT_EQ(Shown(list), "a b c d e ");
  Frames(0.6f);
  EXPECT_EQ(completed, 1);
  EXPECT_EQ(Shown(list), "a new b c d e ");
  list.RemoveItem(5, [&] { ++completed; });
  list.RemoveItem(0, [&] { ++completed; });
  // There is no row 9, and the call must leave the list intact. Rows "e" and "a" both go, yet the
  // three calls together raise completed by just one.
  list.RemoveItem(9, [&] { ++completed; });
  Frames(0.6f);
  EXPECT_EQ(completed, 2);
  EXPECT_EQ(Shown(list), "new b c d ");

  // Changes the list's own data in place. RefreshItem then copies it to the view, and a null view
  // must be accepted.
  list.GetItemInfoList()[0] = std::string("old");
  list.RefreshItem(0, list.object().getInChildren<ListLine>());
  list.RefreshItem(0, nullptr);
  EXPECT_EQ(Shown(list), "old b c d ");
}

}  // namespace
}  // namespace talvora
