/*
 * Lets the player page through a row of cells by moving the content to x = -CellWidth *
 * cellIndex_. The end of a drag or a call of SnapToIndex selects a cell and starts a timed slide,
 * which onLateUpdate advances and EndLerp concludes. cellIndex_ is the cell's place in the row,
 * while actualIndex_ counts pages and isn't corrected when WrapElementAround reorders the cells.
 * Reset must have found a scroll view with content before the cells can be used, because Content
 * dereferences both.
 */
#include "client/ui/framework/widgets/ScrollSnap.hpp"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/scene/World.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/Layout.hpp"
#include "engine/ui/widgets/ScrollRect.hpp"

namespace talvora {

RectTransform& ScrollSnap::Content() const { return *scroll_->content(); }
// Returns at least 1, because the result is used as a divisor.
float ScrollSnap::CellWidth() const { return std::max(Content().object().get<GridLayout>()->cellSize().x, 1.0f); }

std::vector<Object*> ScrollSnap::Cells(bool includeInactive) const {
  std::vector<Object*> cells;
  for (Object* child : Content().object().children()) {
    if (child->get<LayoutElement>() && (includeInactive || child->isActive())) cells.push_back(child);
  }
  return cells;
}

void ScrollSnap::SetX(float x) { Content().setAnchoredPosition(Vec2(x, Content().anchoredPosition().y)); }

void ScrollSnap::SetContentSize(int cells) {
  Content().setSizeDelta({static_cast<float>(cells) * CellWidth(), Content().height()});
}

// The last index that still fills the view: with 10 cells of width 100 in a view of 350, 10 - 3 =
// 7. Inactive cells count too.
int ScrollSnap::CalculateMaxIndex() const {
  return LayoutElementCount() - static_cast<int>(std::floor(scroll_->rect().width() / CellWidth()));
}

int ScrollSnap::CurrentIndex() const {
  const int count = std::max(LayoutElementCount(), 1);
  // The second modulo handles negative values: with 5 cells, -1 gives (-1 + 5) % 5 = 4.
  return (actualIndex_ % count + count) % count;
}

void ScrollSnap::Reset() {
  scroll_ = object().get<ScrollRect>();
  if (!scroll_ || !scroll_->content()) return;
  actualIndex_ = cellIndex_ = startingIndex;
  onLerpComplete.Clear();
  onRelease.Clear();
  SetContentSize(LayoutElementCount());
  SetX(-CellWidth() * static_cast<float>(cellIndex_));
  if (startingIndex < LayoutElementCount()) MoveToIndex(startingIndex);
}

void ScrollSnap::MoveToIndex(int newCellIndex) {
  if (newCellIndex >= 0 && newCellIndex <= CalculateMaxIndex()) {
    // Adds the difference instead of the index itself, because wrapping can make the two counters
    // differ.
    actualIndex_ += newCellIndex - cellIndex_;
    cellIndex_ = newCellIndex;
  }
  onRelease(cellIndex_);
  SetX(-CellWidth() * static_cast<float>(cellIndex_));
}

void ScrollSnap::SnapToIndex(int newCellIndex) {
  const int last = CalculateMaxIndex();
  wraps_ = wrapAround && last >= 1;
  // With wrapping, an index one past either end is accepted here, and WrapElementAround brings it
  // back into range after the slide. Without it, a bad index keeps the selection, and the content
  // slides back to the current cell.
  if (wraps_ || (newCellIndex >= 0 && newCellIndex <= last)) {
    actualIndex_ += newCellIndex - cellIndex_;
    cellIndex_ = newCellIndex;
  }
  if (activeBirdCount != 0 && cellIndex_ == activeBirdCount) --cellIndex_;
  onRelease(cellIndex_);
  StartLerp();
}

void ScrollSnap::StartLerp() {
  releasedX_ = Content().anchoredPosition().x;
  lerpStartedAt_ = world().time().unscaledNow;
  isLerping_ = true;
  if (auto* group = object().get<CanvasGroup>()) group->setBlocksTouches(false);
}

void ScrollSnap::onLateUpdate() {
  if (!isLerping_) return;
  const double passed = (world().time().unscaledNow - lerpStartedAt_) * 1000;
  const float share = lerpTimeMilliSeconds > 0 ? std::min(static_cast<float>(passed) / lerpTimeMilliSeconds, 1.0f) : 1;
  // Stops the scroll view's own motion in each frame of the slide, as it would otherwise compete
  // with SetX.
  scroll_->stopMovement();
  SetX(lerp(releasedX_, -CellWidth() * static_cast<float>(cellIndex_), share));
  if (share >= 1) EndLerp();
}

void ScrollSnap::EndLerp() {
  isLerping_ = false;
  if (auto* group = object().get<CanvasGroup>()) group->setBlocksTouches(true);
  onLerpComplete();
  if (std::exchange(wraps_, false)) WrapElementAround();
}

// Moves a cell from one end to the other. Also moves the content by one cell, so that the player sees no change.
void ScrollSnap::WrapElementAround() {
  const std::vector<Object*> cells = Cells(false);
  const float x = Content().anchoredPosition().x;
  if (cells.empty()) return;
  // The new cell at this end gives the player something to drag towards. With 5 cells of width 100
  // and one visible, index 0 at x = 0 becomes index 1 at x = -100, which shows the same cell.
  if (cellIndex_ <= 0) {
    cells.back()->setSiblingIndex(0);
    ++cellIndex_;
    SetX(x - CellWidth());
  } else if (cellIndex_ >= CalculateMaxIndex()) {
    cells.front()->setSiblingIndex(static_cast<int>(Content().object().children().size()));
    --cellIndex_;
    SetX(x + CellWidth());
  }
}

void ScrollSnap::PushLayoutElement(Object& element) {
  element.setParent(&Content().object(), false);
  SetContentSize(LayoutElementCount());
}

void ScrollSnap::PopLayoutElement() {
  const std::vector<Object*> cells = Cells(false);
  if (cells.empty()) return;
  cells.back()->destroy();
  SetContentSize(LayoutElementCount() - 1);  // the cell remains a child until the end of the frame
  // The destroyed cell is still counted here, so this compares with the old last index: with 5
  // cells and one visible, 4 becomes 3.
  if (cellIndex_ == CalculateMaxIndex()) --cellIndex_;
}

void ScrollSnap::UnshiftLayoutElement(Object& element) {
  // The selected cell moves one place to the right, so its index grows and the content shifts left
  // by one cell to keep it in view.
  ++cellIndex_;
  element.setParent(&Content().object(), false);
  element.setSiblingIndex(0);
  SetContentSize(LayoutElementCount());
  SetX(Content().anchoredPosition().x - CellWidth());
}

void ScrollSnap::ShiftLayoutElement() {
  const std::vector<Object*> cells = Cells(false);
  if (cells.empty()) return;
  cells.front()->destroy();
  SetContentSize(LayoutElementCount() - 1);
  --cellIndex_;
  SetX(Content().anchoredPosition().x + CellWidth());
}

void ScrollSnap::onDrag(PointerEvent& event) {
  const float milliseconds = world().time().unscaledDelta * 1000;
  // One fast event is enough to mark the whole drag as fast: 30 pixels in 16 ms are 1.9 pixels per
  // ms, above the default of 1.
  if (milliseconds > 0 && std::abs(event.delta.x) / milliseconds > triggerAcceleration) isFast_ = true;
}

void ScrollSnap::onEndDrag(PointerEvent& event) {
  // Is 0 when the content rests on its cell. At width 200, index 2 and x = -412, it is -2.06 + 2 =
  // -0.06, or 6% of a cell.
  const float moved = Content().anchoredPosition().x / CellWidth() + static_cast<float>(cellIndex_);  // in cells
  // The exchange comes first in the condition, so the flag is cleared after every drag and can't
  // affect the next one.
  if (!std::exchange(isFast_, false) && std::abs(moved) * 100 <= triggerPercent) return StartLerp();
  SnapToIndex(cellIndex_ + (event.pressPosition.x > event.position.x ? 1 : -1));
}

}  // namespace talvora
