#pragma once

#include "client/protocol/messages/records/Rewards.hpp"
#include "peers/player/StoredMessage.hpp"

namespace talvora {

// The quests of his first days that a player has been told of, each with the count at which it began.
struct StoredNewbieQuests final : StoredMessage<Proto_NewbieQuests> {
  static constexpr const char* Name = "newbie quests";
};

}  // namespace talvora
