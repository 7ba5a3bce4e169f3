// Performs the actions of event scripts. EventActionManager must have checked the parameters first.
#pragma once

#include "client/scripts/ScriptUi.hpp"

namespace talvora::Tutorial {

enum class Progress {
  Failed,
  Done,
  UnderWay,  // EventActionManager::Callback() will be called later
};

Progress Perform(const GameEventSystem::ActionCall& call);

// True for actions that show a mask until the player taps the target.
bool WaitsForClick(GameEventSystem::EventAction action);

}  // namespace talvora::Tutorial
