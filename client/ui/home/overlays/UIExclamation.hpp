#pragma once

#include <string_view>

#include "client/ui/framework/core/Screen.hpp"

namespace talvora {

// An icon over a building that the player should tap. It faces the camera, and has the same size on the screen at any
// zoom and at any scale of its parent. Spawn it from the pool as "UI/Common/UIExclamation".
class UIExclamation : public ScreenPart {
 public:
  // Scripts find the icon as "UIExclamation" + `iconName`.
  void Init(std::string_view iconName, Action<> onClick);
  void SetScale();

  static constexpr int UpdateOrder = 100;  // after the camera
  void onLateUpdate() override { SetScale(); }

 private:
  void OnClick();

  float ScaleFactor = 1000;  // camera distance at which a canvas unit equals a world unit
  Action<> onClick_;

  DESCRIBE(FIELDS(ScaleFactor), OPERATIONS(OnClick))
};

// A character over the quest board, shown while no quest can be completed. Spawn it from the pool as
// "UI/Common/UIGuideMini".
class UIGuideMini : public UIExclamation {
  DESCRIBE(INHERITS(UIExclamation))
};

}  // namespace talvora
