#pragma once

#include "client/scripts/Evaluator.hpp"

namespace talvora::GameEventSystem {

// True for nodes that only test a condition.
bool IsCondition(const ScriptNode& behavior);
// Evaluates a condition node. `target` caches the widget that a CheckUI node has found.
bool ConditionHolds(Evaluator& evaluator, const ScriptNode& condition, TargetProbe& target);

}  // namespace talvora::GameEventSystem
