// What a guild costs the player, and what he does for it.
#pragma once

#include <string>

#include "client/actions/Verdict.hpp"

namespace talvora::Actions {

// The name is the server's to judge.
Verdict CanFoundGuild();
Reply<> FoundGuild(std::string name, std::string description, bool isOpen);

// Both fetch into GameData::GetGuildManager. The caller tells of a failure.
Reply<> LookAtOwnGuild();
Reply<> LookAtGuildMissions();

// Only the server knows whether the guild has room for it by now. The caller tells of a failure.
Verdict CanDonate(std::int32_t gold);
Reply<> Donate(std::int32_t gold);

Verdict CanCompleteGuildMission(std::int32_t missionId);
Reply<> CompleteGuildMission(std::int32_t missionId);

}  // namespace talvora::Actions
