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

Verdict CanPlace(const Building& building);
// Places a building from BuildingState::CreateBuilding at the position in its record. Stored buildings are free. New
// ones cost their price, and may take time to build.
ActionResult Place(const BuildingState::BuildingPtr& building);

Verdict CanConfirmMove(const Building& building);
// Call after the player has dragged a building. If its new position isn't allowed, moves it back to `from`.
Verdict ConfirmMove(Building& building, Spot from);

inline Verdict CanMoveToInventory(const Building& building) { return CanStoreBuilding(GetOwnBuildingId(building)); }
// Moves the building to the inventory, from where it can be placed again.
Verdict MoveToInventory(Building& building);

inline Verdict CanEnable(const Building& building) { return CanEnableBuilding(GetOwnBuildingId(building)); }
// Enables a building that is in the village from the start, but disabled.
Verdict Enable(Building& building);

inline Materials UpgradeMaterials(const Building& building) {
  return BuildingUpgradeMaterials(building.BuildingId, building.Level);
}
inline Verdict CanUpgrade(const Building& building, Missing missing = Missing::Refuse) {
  return CanUpgradeBuilding(GetOwnBuildingId(building), missing);
}
// Starts an upgrade, and finishes it immediately if it has no duration.
ActionResult Upgrade(Building& building, Missing missing = Missing::Refuse);

inline Verdict CanFinish(const Building& building) {
  return CanFinishBuilding(GetOwnBuildingId(building), building.Status == Building::State::Upgrading
                                                           ? BuildingWork::Upgrade
                                                           : BuildingWork::Construction);
}
// Finishes a construction or an upgrade. Costs gems if there is time left. The building's state changes to
// SetupComplete or UpgradeComplete, and then to Normal.
ActionResult Finish(Building& building);

inline Verdict CanAddSlot(const Building& building) { return CanAddSlot(GetOwnBuildingId(building)); }
// Adds a slot to a factory or the bird camp. Costs Building::GetSlotAddPrice.
Verdict AddSlot(Building& building);

struct ShotStar {
  Rewards Reward;  // includes what was sent to the mailbox
  Gains Gained;
};
Verdict CanShootStar(const Building& bottle);
// Exchanges the stars in a full star bottle for a reward. The bottle levels up.
Reply<ShotStar> ShootStar(Building& bottle);

}  // namespace talvora::Actions
