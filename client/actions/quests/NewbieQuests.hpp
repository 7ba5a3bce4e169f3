// The missions for new players, and the cart that the player receives for completing all of them.
#pragma once

#include "client/state/Reply.hpp"
#include "client/state/quests/NewbieQuestState.hpp"
#include "client/state/rules/checks/Quests.hpp"

namespace talvora::Actions {

// Fails if there is no room for the reward, because NewbieQuest::ReceiveReward would lose whatever doesn't fit.
Verdict CanClaimNewbieQuest(const NewbieQuestState::NewbieQuest& quest);

Verdict CanReceiveNewbieCart();
Reply<std::int16_t> ReceiveNewbieCart();  // returns the cart's id

}  // namespace talvora::Actions
