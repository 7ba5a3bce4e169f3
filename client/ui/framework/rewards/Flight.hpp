#pragma once

#include "engine/scene/Object.hpp"

namespace talvora {

// How a picture flies that is thrown away from its target and then drawn towards it, harder from moment to moment. This
// is reckoned on a screen that is ten units high, whatever its pixels are, and for a mass of 1.
class Flight {
 public:
  Flight(float steering, float pull) : steering_(steering), pull_(pull) {}

  // What is left to go, in these units.
  static Vec2 Way(const Object& picture, Vec3 target);
  // At least sideways, and at most straight away from the target.
  void Launch(Vec2 way, float push);
  // Moves the picture by one fixed step, so many seconds after the launch.
  void Steer(Object& picture, Vec2 way, float seconds);
  float StepLength() const;

 private:
  float steering_, pull_;
  Vec2 velocity_{0};
};

}  // namespace talvora
