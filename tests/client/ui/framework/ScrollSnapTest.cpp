/*
 * Tests a pager that snaps its content to whole pages after a drag or a call. The fixture builds
 * five pages as wide as the window, Drag moves them with the user's finger and waits for the
 * snapping, and Page converts the content's offset into a page number.
 */
#include "client/ui/framework/widgets/ScrollSnap.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/widgets/ScrollRect.hpp"
#include "tests/client/ui/framework/UiFixture.hpp"
#include "tests/support/widgets/Widgets.hpp"

namespace talvora {
namespace {

class ScrollSnapTest : public UiFixture {
 protected:
  ScrollSnapTest() {
    Image& window = ui::makeImage(ui.LayerRect(UIManager::Layer::Main).object(), "Pages", {300, 200});
    content = &ui::makeRect(window.object(), "Content", {0, 200});
    // With the left edge as origin, page n lies at x = -300 * n, which is what Page relies on.
    content->setAnchor({0, 0.5f});
    content->setPivot({0, 0.5f});
    content->object().add<GridLayout>().setCellSize({300, 200});
    content->object().get<GridLayout>()->setRows(1);
    for (const char* name : {"a", "b", "c", "d", "e"}) {
      ui::makeRect(content->object(), name).object().add<LayoutElement>();
    }
    auto& scroll = window.object().add<ScrollRect>();
    scroll.setAxes(true, false);
    scroll.setContent(content);
    window.object().add<CanvasGroup>();
    pager = &window.object().add<ScrollSnap>();
    pager->onRelease.Add([this](int cell) { released += std::to_string(cell) + " "; });
  }
  void Drag(float pixels, int frames) {
    // The duration sets the speed: 40 pixels in 20 frames of 0.02 seconds is 100 per second, and
    // 60 pixels in 2 frames is 1500.
    user.drag(user.waitForTapPoint("Pages"), {pixels, 0}, frames * 0.02);
    Frames(0.3f);
  }
  float Page() const { return -content->anchoredPosition().x / 300; }

  RectTransform* content;
  ScrollSnap* pager;
  std::string released;
};

TEST_F(ScrollSnapTest, ALongOrAFastDragTurnsThePage) {
  EXPECT_EQ(pager->CalculateMaxIndex(), 4);
  Drag(-40, 20);
  EXPECT_FLOAT_EQ(Page(), 1);
  Drag(-12, 20);  // too short to turn the page
  EXPECT_FLOAT_EQ(Page(), 1);
  Drag(60, 2);
  EXPECT_FLOAT_EQ(Page(), 0);
  Drag(60, 2);  // there is no previous page
  EXPECT_FLOAT_EQ(Page(), 0);
  // Four drags give three entries: the short one reports nothing, while the one before the first
  // page reports 0 again.
  EXPECT_EQ(released, "1 0 0 ");
}

TEST_F(ScrollSnapTest, WrapsAroundAndSkipsTheHiddenBirds) {
  pager->wrapAround = true;
  for (int i = 0; i < 3; ++i) {
    pager->SnapToPrev();
    Frames(0.3f);
  }
  // Three steps back from page 0 of five lead to 4, 3 and 2. CurrentIndex names the page,
  // CellIndex its present place among the children, and the offset follows the place.
  EXPECT_EQ(pager->CurrentIndex(), 2);
  EXPECT_EQ(content->object().children()[pager->CellIndex()]->name, "c");
  EXPECT_FLOAT_EQ(Page(), static_cast<float>(pager->CellIndex()));

  pager->wrapAround = false;
  pager->MoveToIndex(2);
  // Only the first three pages count now, so page 2 is the last and SnapToNext stays there.
  pager->activeBirdCount = 3;
  pager->SnapToNext();
  Frames(0.3f);
  EXPECT_FLOAT_EQ(Page(), 2);
}

}  // namespace
}  // namespace talvora
