// Reads quantities, such as the player's gold, for scripts and missions. Some quantities only count from the start of a
// live event, which stores the initial count.
#pragma once

#include <optional>

#include "client/scripts/Evaluator.hpp"
#include "client/scripts/values/GameDataType.hpp"

namespace talvora::GameEventSystem {

Signature SignatureOf(GameDataType type);
// For a quantity that counts from the start of its event, returns the one that counts from the start of the game:
// GOLD_ACQUIRED for GOLD_ACQUIRED_SINCE_QUEST_START. Empty for all others.
std::optional<GameDataType> BaseQuantityOf(GameDataType type);
// True if the quantity counts actions of the player, false for anything else, such as the player's gold.
bool CountsActions(GameDataType type);

// ReadQuantity and StoreStartCount throw ScriptError if the quantity isn't supported, or doesn't accept the parameters.
ScriptValue ReadQuantity(GameDataType type, const Arguments& parameters);
// Stores the current count as the event's initial count, unless the event has one already.
void StoreStartCount(GameDataType type, const Arguments& parameters);
// Returns a mission's progress towards its target. The first call for an event stores the initial count. Without an
// event, counts from zero.
std::int64_t ReadProgress(Evaluator& evaluator, std::int32_t targetType, std::int32_t targetId);

// Return how often the player has done an action, minus `initValue`. If the action is counted by id, such as
// ITEM_ACQUIRED by item, the id is the first of `parameters`.
std::int64_t GetValueWithKey(ActionTypes action, const Arguments& parameters, std::int64_t initValue = 0);
std::int64_t GetValueWithOutKey(ActionTypes action, ScriptHost& host, std::int64_t initValue = 0);
// Return a copy of the script node `fetcher`, whose second parameter is how often the player has done the action so
// far. WithKey is for actions that are counted by id, and takes the id from the first parameter of `fetcher`.
// WithOutKey is for all other actions.
NodePointer CreateInstanceWithKey(Evaluator& evaluator, const ScriptNode& fetcher, ActionTypes action);
NodePointer CreateInstanceWithOutKey(Evaluator& evaluator, const ScriptNode& fetcher, ActionTypes action);

}  // namespace talvora::GameEventSystem
