// Lifting the clouds that cover parts of the maps.
#pragma once

#include "client/actions/Gains.hpp"
#include "client/state/rules/checks/Bushes.hpp"

namespace talvora::Actions {

// The cart takes the goods among its rewards.
Done ClearCloud(std::int32_t bushId);

}  // namespace talvora::Actions
