// Short names for use in the source files of the actions.
#pragma once

#include "client/actions/Verdict.hpp"
#include "client/state/Ask.hpp"
#include "client/state/player/HistoryState.hpp"

namespace talvora::Actions {

using ActionTypes = GameEventSystem::ActionTypes;
using Reason = Verdict::Reason;

// Counts an action in the history, which quests and achievements read.
inline void Count(ActionTypes type, std::int32_t parameter = -1, std::int64_t amount = 1) {
  History().IncreaseActionCount(type, parameter, amount);
}

}  // namespace talvora::Actions
