/*
 * Open stores the time and shows the menu; OnClickAdd passes that time to the AnimationEventEditor
 * and hides the menu.
 */
#include "client/tools/animevents/UITimelineMenu.hpp"

#include "client/tools/animevents/AnimationEventEditor.hpp"

namespace talvora {

void UITimelineMenu::Open(float time) {
  time_ = time;
  object().setActive(true);
}

void UITimelineMenu::OnClickAdd() {
  AnimationEventEditor::Instance().AddAnimationEvent(time_);
  object().setActive(false);
}

}  // namespace talvora
