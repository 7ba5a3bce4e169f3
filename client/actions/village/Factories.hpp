// Making items. To buy a slot, call AddSlot in Buildings.hpp.
#pragma once

#include "client/actions/village/Buildings.hpp"
#include "client/state/rules/checks/Factories.hpp"

namespace talvora::Actions {

inline Verdict CanMake(const Building& factory, std::int32_t itemId) { return CanMake(OwnIdOf(factory), itemId); }
Verdict Make(const Building& factory, std::int32_t itemId);

// Finishes the current job immediately, for ItemMaking::GetCompletePrice. The gains are its products, then its
// experience.
Verdict CanFinishMaking(const Building& factory);
ActionResult FinishMaking(const Building& factory);

// Collects finished products in order, until a product doesn't fit completely. In the gains, each product is followed
// by its experience. Products without room remain in GetItemCompleteList.
inline Verdict CanCollectItems(const Building& factory) { return CanCollectItems(OwnIdOf(factory)); }
ActionResult CollectItems(const Building& factory);

}  // namespace talvora::Actions
