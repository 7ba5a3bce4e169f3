/*
 * Shows a long list with just enough views to fill the visible area. Build clones them from the
 * template, and views_[i] stands for row first_ + i. In each late update, views that have scrolled
 * out are reused at the other end, and then running moves shift the views and advance. Derived
 * classes fill a row in UpdateItem and shape the animation through Displacement and IsHiddenBy.
 * Offsets are counted in rows and become positions through ItemScale and AlongAxis.
 */
#include "client/ui/framework/widgets/RecyclingScroll.hpp"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/flow/Tween.hpp"
#include "engine/scene/World.hpp"
#include "engine/ui/widgets/ScrollRect.hpp"

namespace talvora {
namespace {

constexpr float ScrollSecondsPerRow = 0.2f;

// Four parabolas of equal steepness that meet at 1. The value first reaches 1 at t = 0.36, then
// falls back to 0.75, 0.9375 and 0.984375 before it ends at 1.
float OutBounce(float t) {
  constexpr float Steepness = 7.5625f, Part = 1 / 2.75f;
  if (t < Part) return Steepness * t * t;
  const float middle = t < 2 * Part ? 1.5f : t < 2.5f * Part ? 2.25f : 2.625f;
  const float lowest = t < 2 * Part ? 0.75f : t < 2.5f * Part ? 0.9375f : 0.984375f;
  t -= middle * Part;
  return Steepness * t * t + lowest;
}

}  // namespace

float RecyclingScroll::ElementMoveInfo::ScaleCurrent() const {
  return ScaleStart + ScaleRange * OutBounce(std::min(Elapsed / Duration, 1.0f));
}

// The distance between rows. It includes pitchScale_ because sizeDelta leaves out the object's own
// scale. Is 0 without a template, which callers treat as unusable.
float RecyclingScroll::ItemScale() const {
  return m_ItemBase ? m_ItemBase->sizeDelta()[Axis()] * pitchScale_[Axis()] : 0;
}

// Turns both directions into one axis that grows towards the end of the list. The result is 0 at
// the start and falls while scrolling: a vertical list scrolled by 250 has y = 250 and returns
// -250. AlongAxis converts back.
float RecyclingScroll::AnchoredPosition() const {
  const Vec3 position = rect().anchoredPosition();
  return Axis() == 0 ? position.x : -position.y;
}

Vec2 RecyclingScroll::AlongAxis(float offset) const { return Axis() == 0 ? Vec2(offset, 0) : Vec2(0, -offset); }

bool RecyclingScroll::Build() {
  scroll_ = object().getInParents<ScrollRect>();
  if (!scroll_ || ItemScale() <= 0) {
    Log::warning("the list \"", object().name, "\" has no scroll view, or its row template has no size");
    return false;
  }
  scroll_->stopMovement();
  scroll_->setAxes(Axis() == 0, Axis() == 1);
  scroll_->setContent(&rect());
  // AddMissingViews needs the final size of the scroll view.
  scroll_->rect().layoutNow();
  rect().setAnchoredPosition(Vec2(0));
  first_ = 0;
  // Makes scroll animations from before this build stop moving the content.
  ++builds_;
  // Moves cut short by a rebuild still report their completion.
  Finish(std::exchange(moves_, {}));

  Clear();
  // The template must not appear as a row. Refresh activates the clones.
  m_ItemBase->object().setActive(false);
  AddMissingViews();
  m_ItemBase->object().setSiblingIndex(static_cast<int>(object().children().size()));
  return true;
}

bool RecyclingScroll::AddMissingViews() {
  // One view more than fits, since a partly scrolled list shows a piece of a row at both ends. An
  // area of 480 with rows of 120 holds 4, so 5 views are made.
  const auto wanted = static_cast<std::size_t>(std::ceil(scroll_->rect().size()[Axis()] / ItemScale())) + 1;
  if (views_.size() >= wanted) return false;
  while (views_.size() < wanted) {
    Object& view = world().clone(m_ItemBase->object(), &object());
    view.name = std::to_string(views_.size());
    views_.push_back(rectOf(view));
  }
  return true;
}

void RecyclingScroll::Clear() {
  for (const Ref<RectTransform>& view : std::exchange(views_, {})) {
    if (!view) continue;
    view->object().setActive(false);  // destroyed later, so hide it now
    view->object().destroy();
  }
}

void RecyclingScroll::SetContentLength(std::size_t rows) {
  Vec2 size = rect().sizeDelta();
  size[Axis()] = ItemScale() * static_cast<float>(rows);
  rect().setSizeDelta(size);
}

void RecyclingScroll::Refresh() {
  for (std::size_t i = 0; i < views_.size(); ++i) {
    // UpdateItem or a move may have hidden the view. UpdateItem runs next and can hide it again.
    views_[i]->object().setActive(true);
    Refresh(first_ + static_cast<int>(i), *views_[i]);
  }
}

void RecyclingScroll::Refresh(int row, RectTransform& view) {
  // `row` can be negative or past the end when the list is pulled beyond its limits, so UpdateItem
  // has to handle such rows.
  view.setAnchoredPosition(AlongAxis(static_cast<float>(row) * ItemScale()));
  UpdateItem(row, view.object());
}

void RecyclingScroll::onLateUpdate() {
  if (!IsInit() || !scroll_ || ItemScale() <= 0) return;
  if (AddMissingViews()) Refresh();  // the scroll view has been enlarged
  // Before the moves, because recycled views are put at their resting places and must then be
  // shifted like the others.
  Recycle();
  if (moves_.empty()) return;
  PositionMovingViews();
  AdvanceMoves();
}

// Reuses the views that have left the visible area. Fills each view at most once, no matter how far the list has
// scrolled.
void RecyclingScroll::Recycle() {
  // The position of the first view relative to the visible area, in rows. Negative if the view begins before that area.
  const float gap = static_cast<float>(first_) + AnchoredPosition() / ItemScale();
  // Brings the gap back between -1 and 0. With rows of 100 and a scroll of 250, first_ = 0 gives a
  // gap of -2.5, so the list steps 2 rows and the gap becomes -0.5.
  int steps = 0;
  if (gap < -1) steps = static_cast<int>(std::ceil(-gap - 1));
  if (gap > 0) steps = -static_cast<int>(std::ceil(gap));
  if (steps == 0) return;
  const int count = static_cast<int>(views_.size()), moved = std::min(std::abs(steps), count);
  const bool forward = steps > 0;
  // Keeps views_ in row order: views from the front go to the back, or the reverse. Only these are
  // filled again. After a jump longer than the list of views, that is all of them.
  std::rotate(views_.begin(), forward ? views_.begin() + moved : views_.end() - moved, views_.end());
  first_ += steps;
  for (int i = forward ? count - moved : 0, end = i + moved; i < end; ++i) Refresh(first_ + i, *views_[i]);
}

void RecyclingScroll::PositionMovingViews() {
  for (std::size_t i = 0; i < views_.size(); ++i) {
    const int row = first_ + static_cast<int>(i);
    // Starts from the resting place each time, so shifts of several moves add up within a frame
    // but not from frame to frame.
    float offset = static_cast<float>(row);
    for (const ElementMoveInfo& move : moves_) {
      offset += Displacement(move, row);
      if (IsHiddenBy(move, row)) views_[i]->object().setActive(false);
    }
    views_[i]->setAnchoredPosition(AlongAxis(offset * ItemScale()));
  }
}

void RecyclingScroll::AdvanceMoves() {
  for (ElementMoveInfo& move : moves_) move.Elapsed += world().time().delta;
  const auto isOver = [](const ElementMoveInfo& move) { return move.Elapsed >= ElementMoveInfo::Duration; };
  std::vector<ElementMoveInfo> over;
  std::ranges::copy_if(moves_, std::back_inserter(over), isOver);
  if (over.empty()) return;
  // Finished moves leave moves_ before their callbacks run, because a callback may start new ones.
  // Refresh then shows hidden views and resets positions, so the moves that remain must be applied
  // again in the same frame.
  std::erase_if(moves_, isOver);
  Finish(over);
  Refresh();
  if (!moves_.empty()) PositionMovingViews();
}

// The callbacks may start further changes, so `moves` must not refer to moves_.
void RecyclingScroll::Finish(const std::vector<ElementMoveInfo>& moves) const {
  for (const ElementMoveInfo& move : moves) {
    if (move.OnComplete) runGuarded(object().name, move.OnComplete);
  }
}

void RecyclingScroll::ScrollToEnd() {
  auto* scroll = object().getInParents<ScrollRect>();
  if (!scroll) return;
  Vec2 position = scroll->normalisedPosition();
  // The end is 1 on the horizontal axis but 0 on the vertical one, which counts from the bottom.
  position[Axis()] = Axis() == 0 ? 1 : 0;
  scroll->setNormalisedPosition(position);
}

void RecyclingScroll::ScrollToElementVisiblePosition(int index, Action<> onComplete) {
  auto* scroll = object().getInParents<ScrollRect>();
  if (!scroll) return;
  // Scrolls only as far as needed to show the whole row. With rows of 100, a viewport of 450 and
  // no scroll, row 6 starts at 600 and ends 250 beyond the edge. The content moves by 250, in 2.5
  // * 0.2 = 0.5 seconds.
  const float size = ItemScale(), start = static_cast<float>(index) * size + AnchoredPosition();
  const float beyond = start + size - scroll->viewport().size()[Axis()];
  const float way = start < 0 ? start : std::max(beyond, 0.0f);
  if (way == 0) {
    if (onComplete) onComplete();
    return;
  }
  scroll->stopMovement();
  const Vec2 from(rect().anchoredPosition());
  Tweens& tweens = world().service<Tweens>();
  tweens.cancel(object());
  // A scroll that replaces an unfinished one also takes over the callbacks still waiting here.
  onScrollEnded_.push_back(std::move(onComplete));
  tweens.play(object(), Tween::value(from, from - AlongAxis(way), std::abs(way / size) * ScrollSecondsPerRow,
                                     [this, build = builds_](Vec2 position) {
                                       // Build has put the content back at the start, and an older
                                       // animation must not move it away again.
                                       if (build == builds_) rect().setAnchoredPosition(position);
                                     })
                            .with(Ease::InOutQuad)
                            .then([this] { CompleteScroll(); }));
}

void RecyclingScroll::CompleteScroll() {
  // Emptied first, so that a callback can start another scroll.
  for (const Action<>& complete : std::exchange(onScrollEnded_, {})) runGuarded(object().name, complete);
}

Vec3 RecyclingScroll::GetItemPosition(int index) const {
  const float size = ItemScale(), last = size * static_cast<float>(std::max(VisibleItemCount() - 1, 0));
  // Takes the row's centre and keeps it within the visible rows, so a distant row yields a place
  // at the edge. With rows of 100, a scroll of 100 and 5 visible items, row 9 lies at 850, is
  // limited to 400, and becomes 500 within the content.
  const float inWindow =
      std::clamp((static_cast<float>(index) + 0.5f) * size + AnchoredPosition(), 0.0f, last) - AnchoredPosition();
  const Vec3 before = m_ItemBase->anchoredPosition();
  // Borrows the template to convert the offset to a world position, and puts it back afterwards.
  // Needs m_ItemBase to be set.
  m_ItemBase->setAnchoredPosition(AlongAxis(inWindow));
  const Vec3 position = m_ItemBase->object().position();
  m_ItemBase->setAnchoredPosition(before);
  return position;
}

void RecyclingScroll::Describe(TypeInfo<RecyclingScroll>& type) {
  type.field("m_ItemBase", &RecyclingScroll::m_ItemBase).field("direction", &RecyclingScroll::direction);
}

}  // namespace talvora
