// The hands that show the player where to tap and how to drag. They remain until a script closes them.
#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/home/guidance/GuideTarget.hpp"

namespace talvora {

class GuideHand : public ScreenBase {
 public:
  static constexpr std::string_view Path = "UI/Default/";
  static constexpr int UpdateOrder = 200;  // after cameras and markers

 protected:
  // Moves the hand to its target, and in front of everything else on its layer.
  void FollowTarget();

  Ref<RectTransform> HandImage;
  GuideTarget target_;
  float degree_ = 0;  // phase of the motion, in degrees

  DESCRIBE(FIELDS(HandImage))
};

// A hand that taps its target. It comes from the side that faces the middle of the screen.
class UIClickMe : public Screen<UIClickMe, Layer::Tutorial, GuideHand> {
 public:
  static constexpr ScreenPolicy Policy{.MayBeCovered = false};

  void Init(GuideTarget target);
  void onLateUpdate() override;

  DESCRIBE(INHERITS(GuideHand))
};

// A hand that demonstrates a drag, in a loop.
class UIDragMe : public Screen<UIDragMe, Layer::Tutorial, GuideHand> {
 public:
  static constexpr ScreenPolicy Policy{.MayBeCovered = false};

  // Drags from one target to the other, even if they move. If `to` is empty, drags by `displacement` in canvas units.
  void Init(GuideTarget from, GuideTarget to, Vec2 displacement = Vec2(0));
  void onLateUpdate() override;

 private:
  void UpdateDragPath();

  GuideTarget goal_;
  Vec2 displacement_{0};

  DESCRIBE(INHERITS(GuideHand))
};

}  // namespace talvora
