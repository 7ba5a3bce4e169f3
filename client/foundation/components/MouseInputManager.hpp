#pragma once

#include "client/foundation/SceneSingleton.hpp"

namespace talvora {

// Whether any finger or mouse button went down, is held or went up in this frame.
class MouseInputManager : public SceneSingleton<MouseInputManager> {
 public:
  bool IsAnyMouseButtonDown() const;
  bool IsAnyMouseButton() const;
  bool IsAnyMouseButtonUp() const;
};

}  // namespace talvora
