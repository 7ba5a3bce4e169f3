#pragma once

#include "engine/base/Math.hpp"

namespace talvora {

// Who has the screen on a map: the main display while the cart is in view, the arrow that points at it while it isn't,
// and neither while something else has taken it.
class MapDisplay {
 public:
  void Follow(Vec3 cart);  // each frame, with the cart's place
  void Take();
  void GiveBack() { isTaken_ = false; }  // at the next Follow
  void CallMain() { HandTo(Holder::Main); }

 private:
  enum class Holder { Nobody, Main, Arrow };
  void HandTo(Holder holder);

  Holder holder_ = Holder::Nobody;
  bool isTaken_ = false;
};

}  // namespace talvora
