#pragma once

#include "engine/flow/Routine.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

// Runs routines that continue after the object that started them is deactivated or destroyed, even across scene loads.
class Scheduler : public Component {
 public:
  static RoutineHandle startRoutine(Routine method);
  static void CallWaitForOneFrame(Action<> act);
  static void CallWaitForSeconds(float seconds, Action<> act);
};

}  // namespace talvora
