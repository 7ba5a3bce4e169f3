#pragma once

#include "client/foundation/SceneSingleton.hpp"

namespace talvora {

// Reports whether any finger or mouse button was pressed, is held or was released in this frame.
class MouseInputManager : public SceneSingleton<MouseInputManager> {
 public:
  bool IsAnyMouseButtonDown() const;
  bool IsAnyMouseButton() const;
  bool IsAnyMouseButtonUp() const;
};

}  // namespace talvora
