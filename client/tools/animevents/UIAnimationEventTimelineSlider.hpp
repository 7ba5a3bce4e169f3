#pragma once

#include "engine/scene/Describe.hpp"
#include "engine/ui/PointerEvents.hpp"

namespace talvora {

// Takes the clicks on the ruler, beside the slider that moves the cursor: the right button opens the menu for the frame
// under it, the left one closes it.
class UIAnimationEventTimelineSlider : public Component, public PointerClickHandler, public RightClickHandler {
 public:
  void onPointerClick(PointerEvent& event) override;
  void onRightClick(PointerEvent& event) override;

 private:
  DESCRIBE()
};

}  // namespace talvora
