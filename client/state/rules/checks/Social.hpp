// Checks for friends and guilds. Daily limits aren't included, because client and server count them differently.
#pragma once

#include <string_view>

#include "client/state/rules/Verdict.hpp"

namespace talvora::Actions {

// True if the player's level allows another friend.
Verdict CanAddFriend();
// If the board is only for mutual friends, a pending friend request isn't enough.
Verdict CanWriteOnBoard(std::int64_t ownerId, bool isForMutualFriends);
// True if the text isn't too long for a post, or for a guild's name or description.
bool IsShortEnough(std::string_view text);
bool IsValidPost(std::string_view text);  // false if the text is blank

Verdict CanCreateGuild();
enum class GuildNameFault { None, BadLetter, TooShort };
GuildNameFault FindGuildNameFault(std::string_view name);

// The minimum donation doesn't apply if the guild can only take less.
Verdict CanDonate(std::int64_t gold);
// Requires the mission's items, which are removed when the mission is completed.
Verdict CanCompleteGuildMission(std::int32_t missionId);
// False if the player has no guild, or if the guild has reached the highest level.
bool HasGuildExpForLevelUp();
// Only the guild master can do this.
Verdict CanLevelUpGuild();

}  // namespace talvora::Actions
