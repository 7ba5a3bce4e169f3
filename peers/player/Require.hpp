#pragma once

#include "client/state/rules/checks/Costs.hpp"

namespace talvora {

// Refuses what a check says no to, with the code that belongs to its reason.
//
//   Require(Actions::CanRaiseBird(request.UnitId));
void Require(const Verdict& verdict);

// He has agreed to pay that many gems for materials that he lacks.
inline Actions::Missing MissingFor(std::int64_t gems) {
  return gems > 0 ? Actions::Missing::BuyForGems : Actions::Missing::Refuse;
}

}  // namespace talvora
