// Paying with materials. Also includes the checks of prices and free space.
#pragma once

#include "client/state/rules/checks/Costs.hpp"
#include "client/state/rules/checks/Room.hpp"

namespace talvora::Actions {

// Removes up to the listed amounts from the player's inventory.
void SpendMaterials(const Materials& materials);

}  // namespace talvora::Actions
