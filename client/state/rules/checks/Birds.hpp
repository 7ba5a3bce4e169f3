// What a player may do in his bird camp.
#pragma once

#include "client/state/rules/Verdict.hpp"

namespace talvora::Actions {

// Whether the camp is high enough for that kind at all.
Verdict NeedsBirdUnlocked(std::int32_t unitId);

// One batch, into the next free slot.
Verdict CanOrderBirds(std::int32_t unitId);
// The batch at work, for gems; for nothing while the tutorial shows how.
Verdict CanFinishOrder();
// The birds that wait at the camp, as far as they fit.
Verdict CanCollectBirds();

Verdict CanRaiseBird(std::int32_t unitId);
// What it can do as a cart's driver.
Verdict CanRaiseSkill(std::int32_t unitId);

}  // namespace talvora::Actions
