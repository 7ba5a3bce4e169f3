/*
 * Turns clicks on the ruler into calls that open or close the editor's timeline menu. It must be
 * below a UIAnimationEventTimeline, which converts the position to a time.
 */
#include "client/tools/animevents/UIAnimationEventTimelineSlider.hpp"

#include "client/tools/animevents/AnimationEventEditor.hpp"
#include "client/tools/animevents/UIAnimationEventTimeline.hpp"

namespace talvora {

void UIAnimationEventTimelineSlider::onPointerClick(PointerEvent&) {
  AnimationEventEditor::Instance().CloseTimelineMenu();
}

void UIAnimationEventTimelineSlider::onRightClick(PointerEvent& event) {
  const RectTransform& rect = *rectOf(object());
  // Measures from the left edge, as GetTimeFromPos expects. In a rectangle from -300 to 300, a
  // click at -100 gives 200.
  const float x = rect.fromScreen(event.position).x - rect.rect().min.x;
  const auto& timeline = *object().getInParents<UIAnimationEventTimeline>();
  AnimationEventEditor::Instance().OpenTimelineMenu(event.position, timeline.GetTimeFromPos(x));
}

}  // namespace talvora
