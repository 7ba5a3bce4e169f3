// Making items. A factory's slots are bought with AddSlot (Buildings.hpp).
#pragma once

#include "client/actions/village/Buildings.hpp"

namespace talvora::Actions {

// For one job, at the level that the factory's piggy has now.
Materials MaterialsToMake(std::int32_t itemId);
Verdict CanMake(const Building& factory, std::int32_t itemId);
Verdict Make(const Building& factory, std::int32_t itemId);

// Ends the job at work for gems, at ItemMaking::GetCompletePrice. Gains: its products, then its experience.
Verdict CanFinishMaking(const Building& factory);
Done FinishMaking(const Building& factory);

// Takes the products that wait there in their order, each followed by its experience, up to the first that doesn't fit
// whole. What is still in GetItemCompleteList afterwards had no room.
Verdict CanCollectItems(const Building& factory);
Done CollectItems(const Building& factory);

}  // namespace talvora::Actions
