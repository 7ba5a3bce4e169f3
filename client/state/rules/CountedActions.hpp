#pragma once

#include "client/protocol/messages/events/EventTypes.hpp"
#include "client/state/rules/GameDataType.hpp"

namespace talvora {

// Where the action history holds what a mission or a script reads.
struct CountedAction {
  GameDataType Type;
  GameEventSystem::ActionTypes Action;
  bool HasKey = false;  // the first parameter is the key
};

// Null for what is read from the state instead, such as a level.
const CountedAction* FindCountedAction(GameDataType type);

}  // namespace talvora
