// The quest board, the characters' quests, and the missions, identified by the serial of their event. All actions fail
// while a quest is being completed or deleted, because the response replaces the events.
#pragma once

#include <optional>

#include "client/actions/Gains.hpp"
#include "client/state/Reply.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/state/rules/checks/Quests.hpp"
#include "engine/base/Math.hpp"

namespace talvora::Actions {

// Succeeds if the player has all items that the quest requires.
Verdict HasItemsFor(const QuestState::Quest& quest);

Verdict AcceptQuest(std::int32_t serial);

// Only in the player's own village. The quest's script removes the required items. Gains: gold, experience, and a
// present from a character.
Verdict CanCompleteQuest(std::int32_t serial);
Reply<Gains> CompleteQuest(std::int32_t serial);

// Only in the player's own village. After a wait, another quest replaces the deleted one.
Verdict CanDeleteQuest(std::int32_t serial);
Reply<> DeleteQuest(std::int32_t serial);

// Ends the wait for the next quest. Fails with WrongState if the wait is over.
Verdict SkipQuestWait(std::int32_t serial);

// The rewards fly from `rewardsFrom`, a position on the screen. A mission with several steps then shows its next step.
// A completed one stays `willReceive` until its screen refreshes it.
Verdict CanClaimAchievement(std::int32_t serial);
Verdict ClaimAchievement(std::int32_t serial, std::optional<Vec3> rewardsFrom = {});

}  // namespace talvora::Actions
