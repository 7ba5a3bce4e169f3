#pragma once

#include "engine/scene/Describe.hpp"

namespace talvora {

// Marks an object that darkens everything behind it: a UIDim of type Full, or the background of a popup within a
// screen.
class Shade : public Component {
 public:
  // True if any active shade is drawn in front of the object.
  static bool IsCovered(const Object& object);

  void onEnabled() override;
  void onDisabled() override;

  DESCRIBE()
};

// Fades its object out while a shade covers it. This hides a screen's title and close button behind a popup, which has
// its own. Needs a CanvasGroup.
class FadesUnderShade : public Component {
 public:
  void onLateUpdate() override;

  DESCRIBE()
};

}  // namespace talvora
