// For the sources of the actions, which all read the same three things.
#pragma once

#include "client/actions/Verdict.hpp"
#include "client/masterdata/MasterData.hpp"
#include "client/state/Ask.hpp"
#include "client/state/GameData.hpp"

namespace talvora::Actions {

using ActionTypes = GameEventSystem::ActionTypes;
using BuildingType = GameData::BuildingType;
using Reason = Verdict::Reason;

inline GameData& Data() { return GameData::Instance(); }
inline GameData::Player& Self() { return Data().PlayerData(); }
inline const MasterData& Tables() { return MasterData::Instance(); }

// In the history that quests and achievements read.
inline void Count(ActionTypes type, std::int32_t parameter = -1, std::int64_t amount = 1) {
  Data().IncreaseActionCount(type, parameter, amount);
}

}  // namespace talvora::Actions
