// What actions ask of the player. What is still flying to him doesn't count as his, but takes up room.
#pragma once

#include "client/state/rules/checks/Costs.hpp"
#include "client/state/rules/checks/Room.hpp"

namespace talvora::Actions {

// Where he is now: on a map the items go aboard his cart.
Verdict NeedsRoomAround(const Rewards& rewards);

// Takes as many of each as he has.
void TakeMaterials(const Materials& materials);

}  // namespace talvora::Actions
