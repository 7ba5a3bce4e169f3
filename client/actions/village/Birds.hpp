// Actions in the bird camp. To buy a slot, call AddSlot in Buildings.hpp.
#pragma once

#include "client/actions/Gains.hpp"
#include "client/state/rules/checks/Birds.hpp"

namespace talvora::Actions {

Verdict OrderBirds(std::int32_t unitId);

// Finishes the current batch of birds immediately, for gems.
ActionResult FinishOrder();

// Collects finished birds in order, until there is no room left. The remaining birds stay in GetUnitCompleteList.
ActionResult CollectBirds();

// Raises the bird's level by one, and grants the player experience.
ActionResult LevelUpBird(std::int32_t unitId);
// Improves the skill that this kind of bird uses as the driver of a cart.
Verdict LevelUpSkill(std::int32_t unitId);

}  // namespace talvora::Actions
