#pragma once

#include "engine/ui/RectTransform.hpp"

namespace talvora {

// Scales a picture to cover its whole parent without distortion, for backgrounds.
class CoverParent : public Component {
 public:
  void onEnabled() override { onLateUpdate(); }
  void onLateUpdate() override;

  DESCRIBE()
};

}  // namespace talvora
