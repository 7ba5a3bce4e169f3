#pragma once

#include <functional>
#include <utility>
#include <vector>

#include "client/ui/framework/core/UIAnimation.hpp"
#include "engine/ui/RectTransform.hpp"

namespace talvora {

class UIManager;

// Animates screens and panels as they open and close, with UIManager's curves and durations.
class ScreenMotions {
 public:
  explicit ScreenMotions(const UIManager& ui) : ui_(ui) {}

  void AnimateIn(RectTransform& rect, const UIShow& show);
  void AnimateOut(RectTransform& rect, const UIHide& hide);
  // Ends the object's closing animation immediately, and runs its callbacks.
  void FinishClosing(const Object& object);
  // Cancels the object's animation and resets position and scale, which would otherwise stay half-way.
  static void CancelAnimation(Object& object);
  UIFade FadeOf(UIAnimationType anim) const;  // for the dimmed background

 private:
  struct Motion {
    Curve curve;
    float duration;
  };

  Motion MotionOf(UIAnimationType anim) const;
  Vec3 OffScreenPosition(UIAnimationType anim, bool shows, float z) const;
  void SlideInExtra(RectTransform& extra, UIAnimationType anim);

  const UIManager& ui_;
  // Closing objects, with the callbacks to run when they are hidden.
  std::vector<std::pair<Ref<Object>, std::function<void()>>> closing_;
};

}  // namespace talvora
