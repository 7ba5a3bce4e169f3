#pragma once

#include "engine/scene/Object.hpp"

namespace talvora {

// The flight of a reward's picture: launched away from its target, then attracted to it ever more strongly. Distances
// are in flight units, of which the screen's height has ten.
class Flight {
 public:
  Flight(float steering, float pull) : steering_(steering), pull_(pull) {}

  // Returns the vector from the picture to its target, in flight units.
  static Vec2 VectorTo(const Object& picture, Vec3 target);
  // Starts in a random direction, sideways to straight away from the target.
  void Launch(Vec2 way, float push);
  // Moves the picture by one fixed step. `seconds` is the time since the launch.
  void Steer(Object& picture, Vec2 way, float seconds);
  float StepLength() const;

 private:
  float steering_, pull_;
  Vec2 velocity_{0};
};

}  // namespace talvora
