#pragma once

#include "client/state/rules/checks/Costs.hpp"

namespace talvora {

// Refuses the request if the verdict is negative, with the error code for its reason:
//
//   Require(Actions::CanLevelUpBird(request.UnitId));
void Require(const Verdict& verdict);

// `gems` is what the player has agreed to pay for missing materials.
inline Actions::Missing MissingPolicyFor(std::int64_t gems) {
  return gems > 0 ? Actions::Missing::BuyForGems : Actions::Missing::Refuse;
}

}  // namespace talvora
