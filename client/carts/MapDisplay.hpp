#pragma once

#include "engine/base/Math.hpp"

namespace talvora {

// Shows the map's main display (UIMain) while the cart is in view, and otherwise an arrow that points at the cart.
// Suspend() hides both.
class MapDisplay {
 public:
  void UpdateCartPosition(Vec3 cart);  // call each frame with the cart's position
  void Suspend();
  void Resume() { isSuspended_ = false; }  // takes effect in the next frame
  void ShowMainDisplay() { SetVisiblePart(VisiblePart::Main); }

 private:
  enum class VisiblePart { Nobody, Main, Arrow };
  void SetVisiblePart(VisiblePart holder);

  VisiblePart holder_ = VisiblePart::Nobody;
  bool isSuspended_ = false;
};

}  // namespace talvora
