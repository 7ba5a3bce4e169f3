// Making items. A factory's slots are bought with AddSlot (Buildings.hpp).
#pragma once

#include "client/actions/village/Buildings.hpp"
#include "client/state/rules/checks/Factories.hpp"

namespace talvora::Actions {

inline Verdict CanMake(const Building& factory, std::int32_t itemId) { return CanMake(OwnIdOf(factory), itemId); }
Verdict Make(const Building& factory, std::int32_t itemId);

// Ends the job at work, while time is left, at ItemMaking::GetCompletePrice. Gains: its products, then its experience.
Verdict CanFinishMaking(const Building& factory);
Done FinishMaking(const Building& factory);

// Takes the products that wait there in their order, each followed by its experience, up to the first that doesn't fit
// whole. What is still in GetItemCompleteList afterwards had no room.
inline Verdict CanCollectItems(const Building& factory) { return CanCollectItems(OwnIdOf(factory)); }
Done CollectItems(const Building& factory);

}  // namespace talvora::Actions
