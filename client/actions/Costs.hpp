// What actions ask of the player. What is still flying to him doesn't count as his, but takes up room.
#pragma once

#include "client/state/rules/checks/Costs.hpp"
#include "client/state/rules/checks/Room.hpp"

namespace talvora::Actions {

// Takes as many of each as he has.
void TakeMaterials(const Materials& materials);

}  // namespace talvora::Actions
