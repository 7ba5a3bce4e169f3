// What a player may make, and take, in his factories. They go by their unique ids.
#pragma once

#include "client/state/rules/checks/Costs.hpp"

namespace talvora {

class ItemRow;

namespace Actions {

// For one job, at the level that the factory's piggy has now.
Materials MaterialsToMake(std::int32_t itemId);
// Whether the player and the factory are far enough for it.
Verdict NeedsRecipe(const ItemRow& item, std::int32_t factoryLevel);
Verdict CanMake(std::int32_t factoryId, std::int32_t itemId);
// The job at work, for gems; for nothing while the tutorial shows how.
Verdict CanFinishMaking(std::int32_t factoryId);
// The products that wait there, as far as they fit.
Verdict CanCollectItems(std::int32_t factoryId);

}  // namespace Actions
}  // namespace talvora
