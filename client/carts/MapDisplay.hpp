#pragma once

#include "engine/base/Math.hpp"

namespace talvora {

// Shows the main display of a map while the cart is in view, and the arrow that points at the cart otherwise. Both can
// be hidden while something else needs the screen.
class MapDisplay {
 public:
  void Follow(Vec3 cart);  // call each frame with the cart's position
  void Suspend();
  void Resume() { isSuspended_ = false; }  // takes effect at the next Follow()
  void ShowMain() { SetHolder(Holder::Main); }

 private:
  enum class Holder { Nobody, Main, Arrow };
  void SetHolder(Holder holder);

  Holder holder_ = Holder::Nobody;
  bool isSuspended_ = false;
};

}  // namespace talvora
