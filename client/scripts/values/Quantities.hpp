// Reads the player's state for scripts and missions. About half of these quantities count from the start of their
// event. The event stores the initial count in a local variable: one for each quantity, whatever its parameters.
#pragma once

#include <optional>

#include "client/scripts/Evaluator.hpp"
#include "client/scripts/values/GameDataType.hpp"

namespace talvora::GameEventSystem {

Signature SignatureOf(GameDataType type);
// If `type` counts from the start of its event, returns the quantity whose growth it is. Empty for all others.
std::optional<GameDataType> CounterpartOf(GameDataType type);
// True if the quantity counts actions of the player, false if it counts possessions.
bool CountsActions(GameDataType type);

// These throw ScriptError if the quantity isn't supported, or not with these parameters.
ScriptValue ReadQuantity(GameDataType type, const Arguments& parameters);
// Stores the present count as the start, unless the event has stored one already.
void StoreStartCount(GameDataType type, const Arguments& parameters);
// Returns a mission's progress towards its target, and stores the start if needed. Without an event, counts from zero.
std::int64_t ReadProgress(Evaluator& evaluator, std::int32_t targetType, std::int32_t targetId);

// Return how often the player has done an action, minus `initValue`. The first parameter is the action's key, if it has
// one.
std::int64_t GetValueWithKey(ActionTypes action, const Arguments& parameters, std::int64_t initValue = 0);
std::int64_t GetValueWithOutKey(ActionTypes action, ScriptHost& host, std::int64_t initValue = 0);
// Return a copy of a quantity's node with two parameters: its own first one, and the action's present count.
NodePointer CreateInstanceWithKey(Evaluator& evaluator, const ScriptNode& fetcher, ActionTypes action);
NodePointer CreateInstanceWithOutKey(Evaluator& evaluator, const ScriptNode& fetcher, ActionTypes action);

}  // namespace talvora::GameEventSystem
