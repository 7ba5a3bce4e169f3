// The quest board, the characters' quests, and the missions. Each is named by the serial of its event. Nothing can be
// done while another is being completed or deleted: the server's answer to that replaces the events.
#pragma once

#include <optional>

#include "client/actions/Gains.hpp"
#include "client/state/Reply.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/state/rules/checks/Quests.hpp"
#include "engine/base/Math.hpp"

namespace talvora::Actions {

// All the items that it asks for.
Verdict NeedsItemsOf(const QuestState::Quest& quest);

Verdict AcceptQuest(std::int32_t serial);

// At home only. The quest's script takes the items. Gains: gold, experience, and a character's present.
Verdict CanCompleteQuest(std::int32_t serial);
Reply<Gains> CompleteQuest(std::int32_t serial);

// At home only. Another takes its place, after a wait.
Verdict CanDeleteQuest(std::int32_t serial);
Reply<> DeleteQuest(std::int32_t serial);

// WrongState once its wait is over.
Verdict BuyBackQuest(std::int32_t serial);

// Its script lets the rewards fly from that place on the screen. A lasting mission shows its next step at once; one
// that is done stays `willReceive` until its screen refreshes it.
Verdict CanClaimAchievement(std::int32_t serial);
Verdict ClaimAchievement(std::int32_t serial, std::optional<Vec3> rewardsFrom = {});

}  // namespace talvora::Actions
