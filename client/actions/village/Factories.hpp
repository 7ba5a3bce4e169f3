// Making items in factories. To buy another slot for a factory, call AddSlot in Buildings.hpp.
#pragma once

#include "client/actions/village/Buildings.hpp"
#include "client/state/rules/checks/Factories.hpp"

namespace talvora::Actions {

inline Verdict CanMake(const Building& factory, std::int32_t itemId) {
  return CanMake(GetOwnBuildingId(factory), itemId);
}
Verdict Make(const Building& factory, std::int32_t itemId);

Verdict CanFinishMaking(const Building& factory);
// Finishes the current job immediately. Costs ItemMaking::GetCompletePrice in gems. The gains are the products,
// followed by their experience.
ActionResult FinishMaking(const Building& factory);

inline Verdict CanCollectItems(const Building& factory) { return CanCollectItems(GetOwnBuildingId(factory)); }
// Collects finished products in order, until there is no room left. In the gains, each product is followed by its
// experience. The remaining products stay in GetItemCompleteList.
ActionResult CollectItems(const Building& factory);

}  // namespace talvora::Actions
