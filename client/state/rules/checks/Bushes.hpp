// Checks for clearing thickets in the village and clouds on the maps, and for opening the boxes that lay under
// thickets.
#pragma once

#include "client/state/rules/Verdict.hpp"

namespace talvora::Actions {

Verdict CanClearBush(std::int32_t bushId);

// True if the player has cleared this cloud. Clouds whose BushUnlockBefore is 0 are open from the start.
bool IsCloudOpen(std::int32_t bushId);
// Checks, in this order: the player's level, the bush that must be cleared before this one, the price, and the room for
// the rewards.
Verdict CanClearCloud(std::int32_t bushId);

// `clearingBushId` is a thicket that is being cleared at the same time. Its rewards also need room.
Verdict CanOpenBox(std::int32_t uniqueId, std::int32_t clearingBushId = 0);

}  // namespace talvora::Actions
