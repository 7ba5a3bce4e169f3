#pragma once

#include "client/scripts/Evaluator.hpp"

namespace talvora::GameEventSystem {

// The test of one of the seven condition nodes. `target` is where CheckUI keeps what it has found between its ticks.
bool ConditionHolds(Evaluator& evaluator, const ScriptNode& condition, TargetProbe& target);

}  // namespace talvora::GameEventSystem
