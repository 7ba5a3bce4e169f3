#pragma once

#include <vector>

#include "engine/flow/Routine.hpp"
#include "engine/scene/Object.hpp"

namespace talvora::Village {

// The walking tree that was hidden in a bush. As soon as it is created, it runs to the tower and jumps in, while two
// characters talk about it.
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
