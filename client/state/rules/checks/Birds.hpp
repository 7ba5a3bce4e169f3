// What a player can do in the bird camp.
#pragma once

#include "client/state/rules/Verdict.hpp"

namespace talvora::Actions {

// True if the camp's level unlocks this kind of bird.
Verdict IsBirdUnlocked(std::int32_t unitId);

// An order adds one batch of birds to the camp's queue, which must have a free slot.
Verdict CanOrderBirds(std::int32_t unitId);
// True if the player has enough gems to finish the current batch immediately, and room for all of its birds.
Verdict CanFinishOrder();
// True if there is room for at least one of the finished birds.
Verdict CanCollectBirds();

Verdict CanLevelUpBird(std::int32_t unitId);
Verdict CanLevelUpSkill(std::int32_t unitId);

}  // namespace talvora::Actions
