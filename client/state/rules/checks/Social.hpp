// Friends and guilds, as far as they are up to the player himself. What he may still do today for others (gems,
// piggies, friend points, partings) only the server counts: his game repeats what it was told.
#pragma once

#include <string_view>

#include "client/state/rules/Verdict.hpp"

namespace talvora::Actions {

// His level says for how many he has room.
Verdict CanAddFriend();
// Where the owner admits only mutual friends, one whose request is still open is none yet.
Verdict CanWriteOnBoard(std::int64_t ownerId, bool isForMutualFriends);
// For a post, and for what a guild is called and says of itself: their fields take no more.
bool IsShortEnough(std::string_view text);
bool IsPost(std::string_view text);  // not of blanks alone

Verdict CanFoundGuild();
enum class GuildNameFault { None, BadLetter, TooShort };
GuildNameFault JudgeGuildName(std::string_view name);

// In gold. Less than the least may fill the guild up.
Verdict CanDonate(std::int64_t gold);
// Its items are handed in.
Verdict CanCompleteGuildMission(std::int32_t missionId);
// It has the experience for the next level.
bool IsGuildReadyToRise();
// Up to its master.
Verdict CanLevelUpGuild();

}  // namespace talvora::Actions
