#pragma once

#include "client/protocol/messages/records/Rewards.hpp"
#include "peers/player/StoredMessage.hpp"

namespace talvora {

// The newbie quests that a player has received. CurrentCount is the earlier progress that doesn't count towards the
// quest. It is 0 if all progress counts.
struct StoredNewbieQuests final : StoredMessage<Proto_NewbieQuests> {
  static constexpr const char* Name = "newbie quests";
};

}  // namespace talvora
