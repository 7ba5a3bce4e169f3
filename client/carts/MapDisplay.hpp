#pragma once

#include "engine/base/Math.hpp"

namespace talvora {

// Shows the map's main display (UIMain) while the cart is in view, and otherwise an arrow that points at the cart.
// Suspend() hides both.
class MapDisplay {
 public:
  void Follow(Vec3 cart);  // call each frame with the cart's position
  void Suspend();
  void Resume() { isSuspended_ = false; }  // takes effect in the next frame
  void ShowMain() { SetHolder(Holder::Main); }

 private:
  enum class Holder { Nobody, Main, Arrow };
  void SetHolder(Holder holder);

  Holder holder_ = Holder::Nobody;
  bool isSuspended_ = false;
};

}  // namespace talvora
