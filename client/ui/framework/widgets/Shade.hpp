#pragma once

#include "engine/scene/Describe.hpp"

namespace talvora {

// Marks what darkens all that is drawn before it: a full dim, or the background of a popup within a screen.
class Shade : public Component {
 public:
  // Whether one lies over the object.
  static bool LiesOver(const Object& object);

  void onEnabled() override;
  void onDisabled() override;

  DESCRIBE()
};

// Fades while a shade lies over it. So a popup's title and cross don't stand beside those of the screen below. Needs a
// CanvasGroup.
class FadesUnderShade : public Component {
 public:
  void onLateUpdate() override;

  DESCRIBE()
};

}  // namespace talvora
