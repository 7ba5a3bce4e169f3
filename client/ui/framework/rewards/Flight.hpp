#pragma once

#include "engine/scene/Object.hpp"

namespace talvora {

// Moves a reward's picture to its target: first away from it, then towards it with growing force. Distances are in
// flight units, each a tenth of the screen's height.
class Flight {
 public:
  Flight(float steering, float pull) : steering_(steering), pull_(pull) {}

  // Returns the vector from the picture to its target, in tenths of the screen's height.
  static Vec2 VectorTo(const Object& picture, Vec3 target);
  // Starts in a random direction away from the target. `way` is the vector to the target.
  void Launch(Vec2 way, float push);
  // Moves the picture by one fixed step. `seconds` is the time since the launch.
  void Steer(Object& picture, Vec2 way, float seconds);
  float StepLength() const;

 private:
  float steering_, pull_;
  Vec2 velocity_{0};
};

}  // namespace talvora
