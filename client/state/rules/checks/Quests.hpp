// Quests of the board and of characters, by the serial of their event, and the missions of the first days. Whether a
// quest or a mission is complete is up to its script, which runs at both ends.
#pragma once

#include "client/state/rules/Verdict.hpp"

namespace talvora::Actions {

// That of a character takes one of the slots for them.
Verdict CanAcceptQuest(std::int32_t serial);
// Ends its wait for gems.
Verdict CanBuyBackQuest(std::int32_t serial);

std::int64_t NewbieSecondsLeft();  // not above 0 once those missions are over
// `progress` counts from the quest's start.
Verdict CanClaimNewbieQuest(std::int32_t questId, std::int64_t progress, bool isReceived);
// The cart for all of them.
Verdict CanReceiveNewbieCart(std::int64_t questsReceived, bool isReceived);

}  // namespace talvora::Actions
