// What a player may do with the buildings of his own village. They go by their unique ids.
#pragma once

#include "client/state/rules/VillageGrid.hpp"
#include "client/state/rules/checks/Costs.hpp"

namespace talvora::Actions {

// The next copy.
Verdict CanBuyBuilding(std::int32_t buildingId);
Verdict CanBuyBuilding(std::int32_t buildingId, const Spot& spot);
// One that is in store.
Verdict CanSetUpBuilding(std::int32_t uniqueId, const Spot& spot);
Verdict CanMoveBuilding(std::int32_t uniqueId, const Spot& spot);
Verdict CanPutAwayBuilding(std::int32_t uniqueId);
// One that has stood in the village from the start.
Verdict CanEnableBuilding(std::int32_t uniqueId);

Materials BuildingUpgradeMaterials(std::int32_t buildingId, std::int32_t level);
Verdict CanUpgradeBuilding(std::int32_t uniqueId, Missing missing);
// For gems while time is left.
enum class BuildingWork { Construction, Upgrade };
Verdict CanFinishBuilding(std::int32_t uniqueId, BuildingWork work);
// One more slot in a factory or the bird camp.
Verdict CanAddSlot(std::int32_t uniqueId);
// Of the star bottle.
Verdict CanShootStar();

}  // namespace talvora::Actions
