// What a player can do in the factories. `factoryId` is the building's unique id.
#pragma once

#include "client/state/rules/checks/Costs.hpp"

namespace talvora {

class ItemRow;

namespace Actions {

// Returns the materials for one job, which depend on the level of the factory's piggy.
Materials MaterialsToMake(std::int32_t itemId);
// True if the levels of the player and the factory are high enough.
Verdict IsRecipeUnlocked(const ItemRow& item, std::int32_t factoryLevel);
Verdict CanMake(std::int32_t factoryId, std::int32_t itemId);
// Finishing the running job costs gems, except during the tutorial.
Verdict CanFinishMaking(std::int32_t factoryId);
// True if there is room for at least one of the finished products.
Verdict CanCollectItems(std::int32_t factoryId);

}  // namespace Actions
}  // namespace talvora
