// Placing, finishing and upgrading the buildings of the player's own village.
#pragma once

#include "client/actions/Costs.hpp"
#include "client/actions/Gains.hpp"
#include "client/state/Reply.hpp"
#include "client/state/rules/checks/Buildings.hpp"
#include "client/state/village/BuildingState.hpp"

namespace talvora::Actions {

using Building = BuildingState::Building;
using talvora::Spot;

// What the checks know it by; no building's id for a friend's.
std::int32_t OwnIdOf(const Building& building);

// His village as the server sees it, made anew at each call: too slow for every frame of a drag.
VillageGrid OwnGrid();

// For the store: whether he has a stored copy, or may buy the next one.
Verdict CanGetBuilding(std::int32_t buildingId);
// `building` comes from BuildingState::CreateBuilding, and stands where he has dropped it. A stored one costs nothing;
// a new one is paid, and is under construction unless that takes no time.
Verdict CanPlace(const Building& building);
Done Place(const BuildingState::BuildingPtr& building);

// The record follows the finger. ConfirmMove leaves it where it is now, or else puts it back on `from`.
Verdict CanConfirmMove(const Building& building);
Verdict ConfirmMove(Building& building, Spot from);

// Into the inventory, from where it can be placed again.
inline Verdict CanPutAway(const Building& building) { return CanPutAwayBuilding(OwnIdOf(building)); }
Verdict PutAway(Building& building);

// Wakes one that has stood in the village from the start.
inline Verdict CanEnable(const Building& building) { return CanEnableBuilding(OwnIdOf(building)); }
Verdict Enable(Building& building);

// An upgrade without a duration is finished at once.
inline Materials UpgradeMaterials(const Building& building) {
  return BuildingUpgradeMaterials(building.BuildingId, building.Level);
}
inline Verdict CanUpgrade(const Building& building, Missing missing = Missing::Refuse) {
  return CanUpgradeBuilding(OwnIdOf(building), missing);
}
Done Upgrade(Building& building, Missing missing = Missing::Refuse);

// Ends a construction or an upgrade, for gems while time is left. Its state passes SetupComplete or UpgradeComplete,
// and is Normal on return, at its new level.
inline Verdict CanFinish(const Building& building) {
  return CanFinishBuilding(OwnIdOf(building), building.Status == Building::State::Upgrading
                                                  ? BuildingWork::Upgrade
                                                  : BuildingWork::Construction);
}
Done Finish(Building& building);

// One more slot in a factory or the bird camp, at Building::GetSlotAddPrice.
inline Verdict CanAddSlot(const Building& building) { return CanAddSlot(OwnIdOf(building)); }
Verdict AddSlot(Building& building);

struct ShotStar {
  Rewards Reward;  // all of it, also what has gone to the mail box
  Gains Gained;
};
// Spends a full star bottle, which rises a level.
Verdict CanShootStar(const Building& bottle);
Reply<ShotStar> ShootStar(Building& bottle);

}  // namespace talvora::Actions
