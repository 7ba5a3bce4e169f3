#pragma once

#include <vector>

#include "engine/flow/Routine.hpp"
#include "engine/scene/Object.hpp"

namespace talvora::Village {

// The creature that was sleeping in a bush. As soon as it is created, it speaks, runs to the tower, jumps and
// disappears.
class Ent : public Component {
 public:
  void onStart() override { start(*this, PlayScene()); }

 private:
  Routine PlayScene();
  Routine RunToTower();

  std::vector<Vec3> Waypoints;
  float Duration = 5;  // duration of the run in seconds

  DESCRIBE(FIELDS(Waypoints, Duration))
};

}  // namespace talvora::Village
