#pragma once

#include "client/protocol/messages/records/Rewards.hpp"
#include "peers/player/StoredMessage.hpp"

namespace talvora {

// The newbie quests that the player has received, each with the count at its start.
struct StoredNewbieQuests final : StoredMessage<Proto_NewbieQuests> {
  static constexpr const char* Name = "newbie quests";
};

}  // namespace talvora
