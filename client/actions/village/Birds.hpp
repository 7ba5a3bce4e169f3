// What is done in the bird camp. Its slots are bought with AddSlot (Buildings.hpp).
#pragma once

#include "client/actions/Gains.hpp"
#include "client/state/rules/checks/Birds.hpp"

namespace talvora::Actions {

Verdict OrderBirds(std::int32_t unitId);

// Ends the batch at work, while time is left.
Done FinishOrder();

// Takes the birds that wait at the camp in their order, up to the first batch that doesn't fit whole. What is still in
// GetUnitCompleteList afterwards had no room.
Done CollectBirds();

// Gains: the player's experience.
Done RaiseBird(std::int32_t unitId);
Verdict RaiseSkill(std::int32_t unitId);

}  // namespace talvora::Actions
