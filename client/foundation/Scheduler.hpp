#pragma once

#include "engine/flow/Routine.hpp"

namespace talvora {

// Runs routines that go on when whoever started them is switched off or destroyed, also across scene loads.
class Scheduler : public Component {
 public:
  static RoutineHandle startRoutine(Routine method);
};

}  // namespace talvora
