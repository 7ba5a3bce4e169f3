// What each kind of action does. EventActionManager has checked that its parameters are there.
#pragma once

#include "client/scripts/ScriptStage.hpp"

namespace talvora::Tutorial {

enum class Progress {
  Failed,
  Done,
  UnderWay,  // somebody has the manager's completion
};

Progress Perform(const GameEventSystem::ActionCall& call);

// The masks that close with a tap on their target.
bool WaitsForClick(GameEventSystem::EventAction action);

}  // namespace talvora::Tutorial
