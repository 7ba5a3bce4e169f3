// Lifting the clouds that cover parts of the maps.
#pragma once

#include "client/actions/Gains.hpp"

namespace talvora::Actions {

// A cloud without another before it is open from the beginning.
bool IsCloudOpen(std::int32_t bushId);

// PlayerLevel, BushBefore, Goods or Room, in this order.
Verdict CanClearCloud(std::int32_t bushId);
// The cart takes the goods among its rewards.
Done ClearCloud(std::int32_t bushId);

}  // namespace talvora::Actions
