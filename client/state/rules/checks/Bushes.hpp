// Checks for clearing thickets in the village and clouds on the maps, and for opening the boxes that lay under
// thickets.
#pragma once

#include "client/state/rules/Verdict.hpp"

namespace talvora::Actions {

Verdict CanClearBush(std::int32_t bushId);

// A cloud that doesn't require another one to be cleared first is open from the beginning.
bool IsCloudOpen(std::int32_t bushId);
// Checks in this order: player's level, bush to clear first, price, room for the rewards.
Verdict CanClearCloud(std::int32_t bushId);

// `clearingBushId` is a thicket that is being cleared at the same time. Its rewards also need room.
Verdict CanOpenBox(std::int32_t uniqueId, std::int32_t clearingBushId = 0);

}  // namespace talvora::Actions
