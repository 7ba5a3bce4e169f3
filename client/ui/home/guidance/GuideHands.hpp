// The hands that show the player where to tap and how to drag. They stay until a script closes them.
#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/home/guidance/GuideTarget.hpp"

namespace talvora {

class GuideHand : public ScreenBase {
 public:
  static constexpr std::string_view Path = "UI/Default/";
  static constexpr int UpdateOrder = 200;  // after cameras and markers have moved

 protected:
  // Over the target, and in front of its siblings.
  void Follow();

  Ref<RectTransform> HandImage;
  GuideTarget target_;
  float degree_ = 0;  // of its motion

  DESCRIBE(FIELDS(HandImage))
};

// Bobs at its target, from the side of the screen's middle.
class UIClickMe : public Screen<UIClickMe, Layer::Tutorial, GuideHand> {
 public:
  static constexpr Manners Manner{.MayBeCovered = false};

  void Init(GuideTarget target);
  void onLateUpdate() override;

  DESCRIBE(INHERITS(GuideHand))
};

// Repeats a drag.
class UIDragMe : public Screen<UIDragMe, Layer::Tutorial, GuideHand> {
 public:
  static constexpr Manners Manner{.MayBeCovered = false};

  // From one target to the other, wherever they move. Without a second one, by the displacement, in canvas units.
  void Init(GuideTarget from, GuideTarget to, Vec2 displacement = Vec2(0));
  void onLateUpdate() override;

 private:
  void Aim();

  GuideTarget goal_;
  Vec2 displacement_{0};

  DESCRIBE(INHERITS(GuideHand))
};

}  // namespace talvora
