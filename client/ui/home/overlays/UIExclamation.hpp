#pragma once

#include <string_view>

#include "client/ui/framework/core/Screen.hpp"

namespace talvora {

// An icon that hangs in the scene over a building, and asks for a tap. It faces the camera and keeps its size on the
// screen, whatever the zoom and the scale of its parent. From the pool: "UI/Common/UIExclamation".
class UIExclamation : public ScreenPart {
 public:
  // Scripts find it as "UIExclamation" followed by `iconName`.
  void Init(std::string_view iconName, Action<> onClick);
  void SetScale();

  static constexpr int UpdateOrder = 100;  // after the camera has moved
  void onLateUpdate() override { SetScale(); }

 private:
  void OnClick();

  float ScaleFactor = 1000;  // the distance at which a unit of its canvas is one of the world
  Action<> onClick_;

  DESCRIBE(FIELDS(ScaleFactor), OPERATIONS(OnClick))
};

// The character over the notice board: "UI/Common/UIGuideMini".
class UIGuideMini : public UIExclamation {
  DESCRIBE(INHERITS(UIExclamation))
};

}  // namespace talvora
