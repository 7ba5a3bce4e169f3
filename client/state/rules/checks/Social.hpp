// Friends and guilds, as far as they are up to the player himself.
#pragma once

#include <string_view>

#include "client/state/rules/Verdict.hpp"

namespace talvora::Actions {

// His level says for how many he has room.
Verdict CanAddFriend();
Verdict CanFoundGuild();
enum class GuildNameFault { None, Blank, TooShort };
GuildNameFault JudgeGuildName(std::string_view name);

}  // namespace talvora::Actions
