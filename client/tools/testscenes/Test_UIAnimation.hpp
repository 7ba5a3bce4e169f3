/*
 * Pairs each test button with an animation for showing the popup and one for hiding it. The
 * handlers differ only in this pair and leave the rest to Show.
 */
#pragma once

#include "client/ui/framework/core/UIAnimation.hpp"
#include "engine/scene/Describe.hpp"

namespace talvora {

// Test buttons, each of which opens a popup with a different animation.
class Test_UIAnimation : public Component {
 private:
  static void Show(UIAnimationType show, UIAnimationType hide);

  // The vertical slides use opposite types, so a popup shown with SlideDown is hidden with
  // SlideUp. The other handlers pass the same type twice.
  void OnClickSlideDown() { Show(UIAnimationType::SlideDown, UIAnimationType::SlideUp); }
  void OnClickSlideUp() { Show(UIAnimationType::SlideUp, UIAnimationType::SlideDown); }
  void OnClickSlideLeft() { Show(UIAnimationType::SlideLeft, UIAnimationType::SlideLeft); }
  void OnClickSlideRight() { Show(UIAnimationType::SlideRight, UIAnimationType::SlideRight); }
  void OnClickPopScale() { Show(UIAnimationType::PopScale, UIAnimationType::PopScale); }
  void OnClickPopSlide() { Show(UIAnimationType::PopSlide, UIAnimationType::PopSlide); }

  DESCRIBE(OPERATIONS(OnClickSlideDown, OnClickSlideUp, OnClickSlideLeft, OnClickSlideRight, OnClickPopScale,
                      OnClickPopSlide))
};

}  // namespace talvora
