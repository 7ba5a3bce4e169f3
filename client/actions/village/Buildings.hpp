// Placing, finishing and upgrading buildings in the player's own village.
#pragma once

#include "client/actions/Costs.hpp"
#include "client/actions/Gains.hpp"
#include "client/state/Reply.hpp"
#include "client/state/rules/checks/Buildings.hpp"
#include "client/state/village/BuildingState.hpp"

namespace talvora::Actions {

using Building = BuildingState::Building;
using talvora::Spot;

// Returns the building's unique id. For a friend's building, returns an unused id, so that all checks fail.
std::int32_t GetOwnBuildingId(const Building& building);

// Builds the grid of the player's own village. Too slow to call in every frame of a drag.
VillageGrid BuildOwnVillageGrid();

// Succeeds if the player has a stored building of this kind, or can buy one.
Verdict CanGetBuilding(std::int32_t buildingId);
// Places a building from BuildingState::CreateBuilding at the position in its record. Stored buildings are free. New
// ones cost their price, and may take time to build.
Verdict CanPlace(const Building& building);
ActionResult Place(const BuildingState::BuildingPtr& building);

// Call after the player has dragged a building, which changes its record. If the new position isn't allowed, returns
// the building to `from`.
Verdict CanConfirmMove(const Building& building);
Verdict ConfirmMove(Building& building, Spot from);

// Moves the building to the inventory, from where it can be placed again.
inline Verdict CanMoveToInventory(const Building& building) { return CanStoreBuilding(GetOwnBuildingId(building)); }
Verdict MoveToInventory(Building& building);

// Enables a building that is in the village from the start, but disabled.
inline Verdict CanEnable(const Building& building) { return CanEnableBuilding(GetOwnBuildingId(building)); }
Verdict Enable(Building& building);

// If an upgrade has no duration, Upgrade finishes it immediately.
inline Materials UpgradeMaterials(const Building& building) {
  return BuildingUpgradeMaterials(building.BuildingId, building.Level);
}
inline Verdict CanUpgrade(const Building& building, Missing missing = Missing::Refuse) {
  return CanUpgradeBuilding(GetOwnBuildingId(building), missing);
}
ActionResult Upgrade(Building& building, Missing missing = Missing::Refuse);

// Finishes a construction or an upgrade. Costs gems if there is time left. The building's state changes to
// SetupComplete or UpgradeComplete, and then to Normal.
inline Verdict CanFinish(const Building& building) {
  return CanFinishBuilding(GetOwnBuildingId(building), building.Status == Building::State::Upgrading
                                                           ? BuildingWork::Upgrade
                                                           : BuildingWork::Construction);
}
ActionResult Finish(Building& building);

// Adds a slot to a factory or the bird camp. Costs Building::GetSlotAddPrice.
inline Verdict CanAddSlot(const Building& building) { return CanAddSlot(GetOwnBuildingId(building)); }
Verdict AddSlot(Building& building);

struct ShotStar {
  Rewards Reward;  // includes what was sent to the mailbox
  Gains Gained;
};
// Exchanges the stars in a full star bottle for a reward. The bottle levels up.
Verdict CanShootStar(const Building& bottle);
Reply<ShotStar> ShootStar(Building& bottle);

}  // namespace talvora::Actions
