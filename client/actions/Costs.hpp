// The costs of actions. Rewards that are still flying to the player can't be spent yet, but already take up room.
#pragma once

#include "client/state/rules/checks/Costs.hpp"
#include "client/state/rules/checks/Room.hpp"

namespace talvora::Actions {

// Removes up to the listed amounts from the player's inventory.
void SpendMaterials(const Materials& materials);

}  // namespace talvora::Actions
