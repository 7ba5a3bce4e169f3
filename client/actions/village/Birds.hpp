// What is done in the bird camp. Its slots are bought with AddSlot (Buildings.hpp).
#pragma once

#include "client/actions/Gains.hpp"

namespace talvora::Actions {

// One batch, into the next free slot.
Verdict CanOrderBirds(std::int32_t unitId);
Verdict OrderBirds(std::int32_t unitId);

// Ends the batch at work for gems, at UnitManager::GetCompletePrice; for nothing while the tutorial shows how.
Verdict CanFinishOrder();
Done FinishOrder();

// Takes the birds that wait at the camp in their order, up to the first batch that doesn't fit whole. What is still in
// GetUnitCompleteList afterwards had no room.
Verdict CanCollectBirds();
Done CollectBirds();

// Gains: the player's experience.
Verdict CanRaiseBird(std::int32_t unitId);
Done RaiseBird(std::int32_t unitId);

// What it can do as a cart's driver.
Verdict CanRaiseSkill(std::int32_t unitId);
Verdict RaiseSkill(std::int32_t unitId);

// Whether the camp is high enough for that kind at all.
Verdict NeedsBirdUnlocked(std::int32_t unitId);

}  // namespace talvora::Actions
