// Removing the clouds that cover parts of the maps.
#pragma once

#include "client/actions/Gains.hpp"
#include "client/state/rules/checks/Bushes.hpp"

namespace talvora::Actions {

// Items among the rewards are loaded into the cart.
ActionResult ClearCloud(std::int32_t bushId);

}  // namespace talvora::Actions
