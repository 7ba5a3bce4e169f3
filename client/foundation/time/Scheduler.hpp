#pragma once

#include "engine/flow/Routine.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

// Runs routines that go on when whoever started them is switched off or destroyed, also across scene loads.
class Scheduler : public Component {
 public:
  static RoutineHandle startRoutine(Routine method);
  static void CallWaitForOneFrame(Action<> act);
  static void CallWaitForSeconds(float seconds, Action<> act);
};

}  // namespace talvora
