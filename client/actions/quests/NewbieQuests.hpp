// The missions of the first days, and the cart for all of them.
#pragma once

#include "client/state/Reply.hpp"
#include "client/state/quests/NewbieQuestState.hpp"
#include "client/state/rules/checks/Quests.hpp"

namespace talvora::Actions {

// Where his reward has no room it waits: NewbieQuest::ReceiveReward would drop the rest.
Verdict CanClaimNewbieQuest(const NewbieQuestState::NewbieQuest& quest);

Verdict CanReceiveNewbieCart();
Reply<std::int16_t> ReceiveNewbieCart();  // the cart's id

}  // namespace talvora::Actions
