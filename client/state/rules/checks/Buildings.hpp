// Checks for the player's buildings. `uniqueId` identifies a single building, `buildingId` its kind.
#pragma once

#include "client/state/rules/VillageGrid.hpp"
#include "client/state/rules/checks/Costs.hpp"

namespace talvora::Actions {

// Check the price and the limits for one more building of this kind. With a `spot`, its cells must also be free.
Verdict CanBuyBuilding(std::int32_t buildingId);
Verdict CanBuyBuilding(std::int32_t buildingId, const Spot& spot);
// Checks whether a stored building can be placed in the village again.
Verdict CanSetUpBuilding(std::int32_t uniqueId, const Spot& spot);
Verdict CanMoveBuilding(std::int32_t uniqueId, const Spot& spot);
Verdict CanStoreBuilding(std::int32_t uniqueId);
// Some buildings are in the village from the start, but the player must enable them before using them.
Verdict CanEnableBuilding(std::int32_t uniqueId);

Materials BuildingUpgradeMaterials(std::int32_t buildingId, std::int32_t level);
Verdict CanUpgradeBuilding(std::int32_t uniqueId, Missing missing);
enum class BuildingWork { Construction, Upgrade };
// Finishing costs gems, unless the time is already up.
Verdict CanFinishBuilding(std::int32_t uniqueId, BuildingWork work);
// A slot holds one job of a factory or of the bird camp.
Verdict CanAddSlot(std::int32_t uniqueId);
// Shooting a star exchanges the full star bottle for a reward.
Verdict CanShootStar();

}  // namespace talvora::Actions
