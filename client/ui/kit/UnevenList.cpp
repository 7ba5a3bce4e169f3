/*
 * Recycles a small pool of row views while the content scrolls. SetRows turns the heights into
 * running tops, and ShowVisibleRows, which also runs every late update, finds the rows in the
 * viewport by binary search. Views that leave the range become Free and are filled again for rows
 * that enter it.
 */
#include "client/ui/kit/UnevenList.hpp"

#include <algorithm>
#include <numeric>

#include "engine/ui/Layout.hpp"
#include "engine/ui/widgets/ScrollRect.hpp"

namespace talvora {

void UnevenList::SetRows(const std::vector<float>& heights, Filler fill) {
  fill_ = std::move(fill);
  tops_.assign(1, 0);
  // Heights 50, 30 and 40 give the tops 0, 50, 80 and 120, one entry more than there are rows.
  std::partial_sum(heights.begin(), heights.end(), std::back_inserter(tops_));
  rect().setHeight(tops_.back());
  // Frees all views, so that rows which stay visible are filled again with the new data.
  for (View& view : views_) view.row = Free;
  ShowVisibleRows();
}

float UnevenList::Measure(int row, const Filler& fill) {
  Object& pattern = Row->object();
  pattern.setActive(true);
  fill(row, pattern);
  Row->layoutNow();
  const float height = Layout::layoutSizeOf(*Row, 1).preferred;
  pattern.setActive(false);
  return height;
}

ScrollRect& UnevenList::Scroll() const { return *object().getInParents<ScrollRect>(); }
// Zero if the rows are shorter than the viewport, so such a list counts as being at its end.
float UnevenList::LastOffset() const { return std::max(tops_.back() - Scroll().viewport().height(), 0.0f); }
bool UnevenList::IsAtEnd() const { return rect().anchoredPosition().y >= LastOffset() - 1; }

void UnevenList::ScrollToEnd() {
  Scroll().stopMovement();
  rect().setAnchoredPosition(Vec2(rect().anchoredPosition().x, LastOffset()));
  ShowVisibleRows();
}

UnevenList::View& UnevenList::FindFreeView() {
  const auto found = std::ranges::find(views_, Free, &View::row);
  if (found != views_.end()) return *found;
  return views_.emplace_back(View{rectOf(world().clone(Row->object(), &object()))});
}

void UnevenList::ShowVisibleRows() {
  const float top = rect().anchoredPosition().y, bottom = top + Scroll().viewport().height();
  // With the tops 0, 50, 80 and 120, and a viewport from 60 to 110, first is 1 and end is 3.
  // Scrolling above the start still gives row 0.
  const int first = static_cast<int>(std::upper_bound(tops_.begin() + 1, tops_.end(), top) - tops_.begin()) - 1;
  const int end = static_cast<int>(std::lower_bound(tops_.begin(), tops_.end() - 1, bottom) - tops_.begin());
  for (View& view : views_) {
    if (view.row < first || view.row >= end) view.row = Free;
  }
  for (int row = first; row < end; ++row) {
    if (std::ranges::find(views_, row, &View::row) != views_.end()) continue;
    View& view = FindFreeView();
    view.row = row;
    view.rect->setAnchoredPosition(Vec2(Row->anchoredPosition().x, -tops_[row]));
    view.rect->setHeight(tops_[row + 1] - tops_[row]);
    view.rect->object().setActive(true);
    fill_(row, view.rect->object());
  }
  for (const View& view : views_) view.rect->object().setActive(view.row != Free);
}

}  // namespace talvora
