#pragma once

#include "engine/ui/RectTransform.hpp"

namespace talvora {

// Covers the whole parent with a picture that keeps its shape, as backgrounds do on screens of any shape.
class CoverParent : public Component {
 public:
  void onEnabled() override { onLateUpdate(); }
  void onLateUpdate() override;

  DESCRIBE()
};

}  // namespace talvora
