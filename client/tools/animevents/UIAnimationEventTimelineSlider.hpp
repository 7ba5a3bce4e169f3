#pragma once

#include "engine/scene/Describe.hpp"
#include "engine/ui/PointerEvents.hpp"

namespace talvora {

// Handles clicks on the ruler: the right button opens the menu for the clicked frame, the left button closes it. The
// cursor is moved by a separate Slider.
class UIAnimationEventTimelineSlider : public Component, public PointerClickHandler, public RightClickHandler {
 public:
  void onPointerClick(PointerEvent& event) override;
  void onRightClick(PointerEvent& event) override;

 private:
  DESCRIBE()
};

}  // namespace talvora
