// What scripts and missions read of the player. About half the quantities count from the start of their event: it
// keeps the count that it began with in a variable, one for each kind, whatever the parameters.
#pragma once

#include <optional>

#include "client/scripts/Evaluator.hpp"
#include "client/scripts/values/GameDataType.hpp"

namespace talvora::GameEventSystem {

Signature SignatureOf(GameDataType type);
// The quantity whose growth this one tells; nothing for those that don't count from a start.
std::optional<GameDataType> CounterpartOf(GameDataType type);
// Whether it counts what the player has done, rather than what he has.
bool IsDeed(GameDataType type);

// All three throw ScriptError for a quantity that can't be read, or not with these parameters.
ScriptValue ReadQuantity(GameDataType type, const Arguments& parameters);
// Notes the present count as the start, unless the event has one.
void TakeStart(GameDataType type, const Arguments& parameters);
// Both of these, for the target of a mission. Without an event it counts from zero.
std::int64_t ReadProgress(Evaluator& evaluator, std::int32_t targetType, std::int32_t targetId);

// The history's count of an action beyond `initValue`: under the key that the first parameter gives, or under none.
std::int64_t GetValueWithKey(ActionTypes action, const Arguments& parameters, std::int64_t initValue = 0);
std::int64_t GetValueWithOutKey(ActionTypes action, ScriptHost& host, std::int64_t initValue = 0);
// A copy of a quantity's node with two parameters: its first, and that count as it is now.
NodePointer CreateInstanceWithKey(Evaluator& evaluator, const ScriptNode& fetcher, ActionTypes action);
NodePointer CreateInstanceWithOutKey(Evaluator& evaluator, const ScriptNode& fetcher, ActionTypes action);

}  // namespace talvora::GameEventSystem
