#pragma once

#include <vector>

#include "engine/flow/Routine.hpp"
#include "engine/scene/Object.hpp"

namespace talvora::Village {

// The creature that has slept in a bush. As soon as it is placed it plays its scene: it speaks, runs to the tower,
// jumps, and is gone.
class Ent : public Component {
 public:
  void onStart() override { start(*this, PlayScene()); }

 private:
  Routine PlayScene();
  Routine RunToTower();

  std::vector<Vec3> Waypoints;
  float Duration = 5;  // of the run, in seconds

  DESCRIBE(FIELDS(Waypoints, Duration))
};

}  // namespace talvora::Village
