#pragma once

#include "client/scripts/Evaluator.hpp"

namespace talvora::GameEventSystem {

// Whether it only tests something, and so may fail.
bool IsCondition(const ScriptNode& behavior);
// The test of such a node. `target` is where CheckUI keeps what it has found between its ticks.
bool ConditionHolds(Evaluator& evaluator, const ScriptNode& condition, TargetProbe& target);

}  // namespace talvora::GameEventSystem
