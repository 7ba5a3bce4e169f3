// Checks for quests and newbie quests. `serial` is the serial of the quest's event. The quest's script decides whether
// the quest is complete, on both client and server.
#pragma once

#include "client/state/rules/Verdict.hpp"

namespace talvora::Actions {

// The player needs a free quest slot to accept a character's quest.
Verdict CanAcceptQuest(std::int32_t serial);
// Skipping the wait before a quest costs gems.
Verdict CanSkipQuestWait(std::int32_t serial);

std::int64_t NewbieSecondsLeft();  // 0 or less after the end of the newbie quests
// `progress` counts from the quest's start.
Verdict CanClaimNewbieQuest(std::int32_t questId, std::int64_t progress, bool isReceived);
// The cart is the reward for claiming all newbie quests.
Verdict CanReceiveNewbieCart(std::int64_t questsReceived, bool isReceived);

}  // namespace talvora::Actions
