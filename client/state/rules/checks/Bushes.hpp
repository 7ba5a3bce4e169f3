// Clearing the thickets of the village and the clouds on the maps, and opening the boxes that lay under thickets.
#pragma once

#include "client/state/rules/Verdict.hpp"

namespace talvora::Actions {

Verdict CanClearBush(std::int32_t bushId);

// A cloud that doesn't require another one to be cleared first is open from the beginning.
bool IsCloudOpen(std::int32_t bushId);
// Refuses with PlayerLevel, BushBefore, Goods or a lack of room, in this order.
Verdict CanClearCloud(std::int32_t bushId);

// `clearingBushId` is a thicket that is being cleared at the same time. Its rewards also need room.
Verdict CanOpenBox(std::int32_t uniqueId, std::int32_t clearingBushId = 0);

}  // namespace talvora::Actions
