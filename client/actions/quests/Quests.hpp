// Actions for the quest board, the characters' quests and the missions. Each quest is identified by the serial of its
// event. All actions fail while a quest is being completed or deleted, because the response replaces the events.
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

// Only possible in the player's own village. The quest's script removes the required items. The gains are gold,
// experience and a present.
Verdict CanCompleteQuest(std::int32_t serial);
Reply<Gains> CompleteQuest(std::int32_t serial);

// Only possible in the player's own village. After a wait, another quest replaces the deleted one.
Verdict CanDeleteQuest(std::int32_t serial);
Reply<> DeleteQuest(std::int32_t serial);

// Ends the wait for the next quest. Fails with WrongState if the wait is over.
Verdict SkipQuestWait(std::int32_t serial);

// Claims the rewards of a mission, which fly from `rewardsFrom`, a position on the screen. If the mission has another
// step, that step is shown next. Otherwise, the mission stays `willReceive` until its screen refreshes it.
Verdict CanClaimAchievement(std::int32_t serial);
Verdict ClaimAchievement(std::int32_t serial, std::optional<Vec3> rewardsFrom = {});

}  // namespace talvora::Actions
