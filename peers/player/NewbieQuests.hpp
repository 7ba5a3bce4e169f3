#pragma once

#include "client/protocol/messages/records/Rewards.hpp"
#include "peers/player/StoredMessage.hpp"

namespace talvora {

// The newbie quests that a player has received. CurrentCount is the progress that the player had made before receiving
// the quest. It doesn't count towards the quest.
struct StoredNewbieQuests final : StoredMessage<Proto_NewbieQuests> {
  static constexpr const char* Name = "newbie quests";
};

}  // namespace talvora
