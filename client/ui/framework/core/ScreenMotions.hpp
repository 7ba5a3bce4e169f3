#pragma once

#include <functional>
#include <utility>
#include <vector>

#include "client/ui/framework/core/UIAnimation.hpp"
#include "engine/ui/RectTransform.hpp"

namespace talvora {

class UIManager;

// How screens and panels come into sight and leave it, in the shapes and times that the manager sets.
class ScreenMotions {
 public:
  explicit ScreenMotions(const UIManager& ui) : ui_(ui) {}

  void In(RectTransform& rect, const UIShow& show);
  void Out(RectTransform& rect, const UIHide& hide);
  // Ends at once what is on its way out, and whatever waits for that.
  void EndClosing(const Object& object);
  // An animation that is cut short would leave it half shrunk or half way out.
  static void Settle(Object& object);
  UIFade FadeOf(UIAnimationType anim) const;  // of the dim beside it

 private:
  struct Motion {
    Curve curve;
    float duration;
  };

  Motion MotionOf(UIAnimationType anim) const;
  Vec3 OutOfSight(UIAnimationType anim, bool shows, float z) const;
  void BringExtra(RectTransform& extra, UIAnimationType anim);

  const UIManager& ui_;
  // What remains to be done for each object that is on its way out.
  std::vector<std::pair<Ref<Object>, std::function<void()>>> closing_;
};

}  // namespace talvora
