#pragma once

#include "engine/flow/Tween.hpp"
#include "engine/scene/Describe.hpp"
#include "engine/ui/UiComponent.hpp"

namespace talvora {

// A panel that slides between its place in the template and one out of sight. It can turn round on its way.
class SlidingPanel : public UiComponent {
 public:
  Vec2 Away{0};  // from its place to where it hides
  float Seconds = 0.25f;
  bool StartsIn = true;

  Signal<bool> Arrived;  // whether it is in

  bool IsIn() const { return isIn_; }  // or on its way there
  bool IsSliding() const { return slide_.running(); }
  void Slide(bool in);
  void Jump(bool in);  // at once, and tells nobody

  void onCreated() override;

 private:
  Vec2 PlaceWhen(bool in) const { return in ? home_ : home_ + Away; }

  Vec2 home_{0};
  TweenHandle slide_;
  bool isIn_ = true;

  DESCRIBE(FIELDS(Away, Seconds, StartsIn))
};

}  // namespace talvora
