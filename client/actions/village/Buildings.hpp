// Placing, finishing and upgrading the buildings of the player's own village.
#pragma once

#include "client/actions/Costs.hpp"
#include "client/actions/Gains.hpp"
#include "client/state/rules/VillageGrid.hpp"
#include "client/state/village/BuildingState.hpp"

namespace talvora::Actions {

using Building = BuildingState::Building;

// His village as the server sees it, made anew at each call: too slow for every frame of a drag.
VillageGrid OwnGrid(const Building* without = nullptr);

// For the store: whether he has a stored copy, or may buy the next one.
Verdict CanGetBuilding(std::int32_t buildingId);
// `building` comes from BuildingState::CreateBuilding, and stands where he has dropped it. A stored one costs nothing;
// a new one is paid, and is under construction unless that takes no time.
Verdict CanPlace(const Building& building);
Done Place(const BuildingState::BuildingPtr& building);

struct Spot {
  std::int32_t X = 0, Y = 0;
  Building::Rotate Angle = Building::Rotate::Rotate0;

  static Spot Of(const Building& building) { return {building.X, building.Y, building.RotateAngle}; }
  void Put(Building& building) const { building.SetPosition(X, Y), building.RotateAngle = Angle; }
  bool operator==(const Spot&) const = default;
};
// The record follows the finger. ConfirmMove leaves it where it is now, or else puts it back on `from`.
Verdict CanConfirmMove(const Building& building);
Verdict ConfirmMove(Building& building, Spot from);

// Into the inventory, from where it can be placed again.
Verdict CanPutAway(const Building& building);
Verdict PutAway(Building& building);

// Wakes one that has stood in the village from the start.
Verdict CanEnable(const Building& building);
Verdict Enable(Building& building);

// An upgrade without a duration is finished at once.
Materials UpgradeMaterials(const Building& building);
Verdict CanUpgrade(const Building& building, Missing missing = Missing::Refuse);
Done Upgrade(Building& building, Missing missing = Missing::Refuse);

// Ends a construction or an upgrade, for gems while time is left. Its state passes SetupComplete or UpgradeComplete,
// and is Normal on return, at its new level.
Verdict CanFinish(const Building& building);
Done Finish(Building& building);

// One more slot in a factory or the bird camp, at Building::GetSlotAddPrice.
Verdict CanAddSlot(const Building& building);
Verdict AddSlot(Building& building);

struct ShotStar {
  Rewards Reward;  // all of it, also what has gone to the mail box
  Gains Gained;
};
// Spends a full star bottle, which rises a level.
Verdict CanShootStar(const Building& bottle);
Reply<ShotStar> ShootStar(Building& bottle);

}  // namespace talvora::Actions
