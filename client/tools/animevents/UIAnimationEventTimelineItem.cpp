/*
 * Shows one event as a label with a line down to the ruler, and turns pointer input into calls to
 * the editor. The timeline fills the item with SetData and then places it with SetPosition.
 * Dragging moves only the label; the event's time changes when the drag ends, through the editor.
 */
#include "client/tools/animevents/UIAnimationEventTimelineItem.hpp"

#include <algorithm>

#include "client/tools/animevents/AnimationEventEditor.hpp"
#include "client/tools/animevents/UIAnimationEventTimeline.hpp"

namespace talvora {
namespace {

constexpr Colour SelectedColour{0.8f, 0.8f, 0.8f};
constexpr float LowestItem = 38, LevelHeight = 28, ShortestLine = 15;

}  // namespace

void UIAnimationEventTimelineItem::SetData(UIAnimationEventTimeline& timeline, const AnimationEvent& event, int index) {
  timeline_ = timeline;
  time_ = event.time;
  index_ = index;
  // Ends a running drag, since the item may now stand for another event.
  dragStart_.reset();
  if (!event.operation.empty()) TextName->setText(event.operation);
  // The timeline reads GetSize right afterwards to stack the items, so the size must already match
  // the new text.
  rectOf(object())->layoutNow();
}

void UIAnimationEventTimelineItem::SetPosition(float x, int heightLevel) {
  const float rise = LevelHeight * static_cast<float>(heightLevel);
  object().setSiblingIndex(0);  // draws its line behind the items below
  rectOf(object())->setAnchoredPosition(Vec2(x, LowestItem + rise));
  // The line grows by as much as the item rises, so it still reaches the ruler. On level 2 the
  // item is at 38 + 56 = 94 and the line is 15 + 56 = 71 long.
  ImageLine->setHeight(ShortestLine + rise);
}

void UIAnimationEventTimelineItem::Select(bool isSelect) { ImageItem->setColour(isSelect ? SelectedColour : Colour()); }

void UIAnimationEventTimelineItem::onPointerDown(PointerEvent&) { timeline_->SelectTimelineItem(*this); }

void UIAnimationEventTimelineItem::onPointerClick(PointerEvent& event) {
  if (event.clicks == 2) AnimationEventEditor::Instance().SelectAnimationEvent(index_);
}

void UIAnimationEventTimelineItem::onBeginDrag(PointerEvent&) {
  dragStart_ = rectOf(object())->anchoredPosition().x;
  // Brings the item in front of the others while it is dragged. SetPosition puts it back behind
  // them.
  object().setSiblingIndex(static_cast<int>(object().parent()->children().size()));
}

void UIAnimationEventTimelineItem::onDrag(PointerEvent& event) {
  if (!dragStart_) return;  // the events were changed by a key during the drag
  RectTransform& rect = *rectOf(object());
  const RectTransform& timeline = *rect.parentRect();
  // Both points are converted to the parent's units, so the item follows the pointer at any scale
  // of the screen. Measuring from the press position keeps small errors from adding up.
  const float moved = timeline.fromScreen(event.position).x - timeline.fromScreen(event.pressPosition).x;
  const float x = std::clamp(*dragStart_ + moved, 0.0f, timeline_->TimelineWidth());
  rect.setAnchoredPosition(Vec2(x, rect.anchoredPosition().y));
}

void UIAnimationEventTimelineItem::onEndDrag(PointerEvent&) {
  if (!dragStart_) return;
  // The item can stop between frames, but the time is rounded to a whole frame.
  const float time = timeline_->GetTimeFromPos(rectOf(object())->anchoredPosition().x);
  AnimationEventEditor::Instance().UpdateAnimationEvents(index_, time);
}

}  // namespace talvora
