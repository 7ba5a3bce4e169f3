// What a player can do with the buildings of the own village. `uniqueId` is the id of a single building, `buildingId`
// that of its kind.
#pragma once

#include "client/state/rules/VillageGrid.hpp"
#include "client/state/rules/checks/Costs.hpp"

namespace talvora::Actions {

// Check the price and the limits of another copy. With a `spot`, its cells must also be free.
Verdict CanBuyBuilding(std::int32_t buildingId);
Verdict CanBuyBuilding(std::int32_t buildingId, const Spot& spot);
// For a stored building.
Verdict CanSetUpBuilding(std::int32_t uniqueId, const Spot& spot);
Verdict CanMoveBuilding(std::int32_t uniqueId, const Spot& spot);
Verdict CanStoreBuilding(std::int32_t uniqueId);
// For a building that has been in the village from the start.
Verdict CanEnableBuilding(std::int32_t uniqueId);

Materials BuildingUpgradeMaterials(std::int32_t buildingId, std::int32_t level);
Verdict CanUpgradeBuilding(std::int32_t uniqueId, Missing missing);
// Finishing costs gems while there is time left.
enum class BuildingWork { Construction, Upgrade };
Verdict CanFinishBuilding(std::int32_t uniqueId, BuildingWork work);
// For another slot in a factory or the bird camp.
Verdict CanAddSlot(std::int32_t uniqueId);
// The star bottle must be full.
Verdict CanShootStar();

}  // namespace talvora::Actions
