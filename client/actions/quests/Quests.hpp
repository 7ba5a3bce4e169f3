// Actions for the quest board, the characters' quests and the missions. Each quest and mission is a scripted event, and
// is identified by the event's serial. While a quest is being completed or deleted, all actions fail, because the
// server's response will replace the events.
#pragma once

#include <optional>

#include "client/actions/Gains.hpp"
#include "client/state/Reply.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/state/rules/checks/Quests.hpp"
#include "engine/base/Math.hpp"

namespace talvora::Actions {

Verdict HasItemsFor(const QuestState::Quest& quest);

Verdict AcceptQuest(std::int32_t serial);

// Fails outside the player's own village.
Verdict CanCompleteQuest(std::int32_t serial);
// Grants gold, experience and a present. The quest's script removes the required items.
Reply<Gains> CompleteQuest(std::int32_t serial);

// Fails outside the player's own village.
Verdict CanDeleteQuest(std::int32_t serial);
// After a wait, another quest replaces the deleted one.
Reply<> DeleteQuest(std::int32_t serial);

// Ends the wait for the next quest. Fails with WrongState if the wait is over.
Verdict SkipQuestWait(std::int32_t serial);

Verdict CanClaimAchievement(std::int32_t serial);
// Claims a mission's rewards, which fly from the screen position `rewardsFrom`, and starts the mission's next step.
// After the last step, call Achievement::Refresh when the rewards have arrived.
Verdict ClaimAchievement(std::int32_t serial, std::optional<Vec3> rewardsFrom = {});

}  // namespace talvora::Actions
