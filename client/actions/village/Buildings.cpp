/*
 * Places, moves, stores, enables, upgrades and finishes buildings in the player's village. Actions
 * check the rules before they change or report anything, then update the local state without
 * waiting for an answer. Only ShootStar holds its changes back until the server has answered.
 * Construction and upgrades follow one pattern: without a duration they are completed on the spot,
 * otherwise the building enters Setup or Upgrading and Finish can end that early for gems.
 */
#include "client/actions/village/Buildings.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/protocol/messages/gameplay/Buildings.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/rules/PlayerView.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/state/village/UnitState.hpp"

namespace talvora::Actions {
namespace {

using BuildingStatus = Building::State;

// Fills in only the fields that the request type has, so one template serves requests with just an
// id as well as those with a position. A type with Rotate must also have X and Y. The position is
// read from the building now, so call this once it is final.
template <class Request>
Request MakeBuildingRequest(const Building& building) {
  Request request;
  if constexpr (requires { request.UID; }) request.UID = static_cast<std::uint16_t>(building.UniqueId);
  if constexpr (requires { request.Rotate; }) {
    request.Rotate = static_cast<std::uint8_t>(building.RotateAngle);
    request.X = static_cast<std::int8_t>(building.X);
    request.Y = static_cast<std::int8_t>(building.Y);
  }
  return request;
}

Gains BuyBuilding(const BuildingState::BuildingPtr& building) {
  // Assign a new unique id, because a decoration received since CreateBuilding may have taken the old one.
  building->UniqueId = Buildings().MakeBuildingUniqueId();
  building->BuildIndex = Buildings().GetBuildingBuildIndex(building->BuildingId, building->UniqueId);
  // A setup time of 0 makes the building Normal at once, and its rewards are granted below.
  // Otherwise they are left for when construction ends, as in Finish.
  const bool isBuilt = building->GetSetupCompleteTime() < 1;
  building->SetStatus(isBuilt ? BuildingStatus::Normal : BuildingStatus::Setup);
  Buildings().AddBuildingData(building);
  building->DecreaseCurreny();

  auto request = MakeBuildingRequest<BuildingPurchaseRequest>(*building);
  request.BuildingId = static_cast<std::uint16_t>(building->BuildingId);
  request.StartTime = building->StartTime;
  Report(request);
  return isBuilt ? Grant(building->MasterDataBuilding()->GetRewardItems(building->BuildIndex)) : Gains();
}

// Grants the rewards before the level-up, because the server checks if there is room for them at the old level.
Gains IncreaseLevel(Building& building) {
  building.SetStatus(BuildingStatus::UpgradeComplete);
  Gains gains = Grant(building.MasterDataBuildingUpgrade()->RewardItems);
  building.LevelUp();
  // LevelUp has already run, so these are the rows of the new level: going from camp level 2 to 3
  // reads those for 3. Only a bird's level 1 row stands for a new bird, so its higher rows are
  // skipped.
  if (building.MasterDataBuilding()->Type == BuildingType::BirdCamp)
    for (const auto& bird : UnitRows().GetUnitUpgradeByBuildingLevel(building.Level))
      if (bird->GetLevel() == 1) Units().AddUnit(bird->GetId(), 0, true);
  building.SetStatus(BuildingStatus::Normal);
  return gains;
}

// Takes the time once and uses it for both CompleteTime and the price, so that the two agree in
// the request. The gems deducted are the same number that was reported.
template <class Request>
void PayForRemainingTime(const Building& building) {
  auto request = MakeBuildingRequest<Request>(building);
  request.CompleteTime = Timer::Now();
  request.Gem = building.GetCompletePriceLeftTime(request.CompleteTime);
  Report(request);
  Self().DecreaseGoods(Currency::Gem, request.Gem);
}

}  // namespace

// Compares addresses, because a building in a friend's village can have the same id as one of the
// player's own.
std::int32_t GetOwnBuildingId(const Building& building) {
  return Buildings().GetOwnBuilding(building.UniqueId) == &building ? building.UniqueId : VillageGrid::NoBuilding;
}

VillageGrid BuildOwnVillageGrid() { return Acting().GetVillageGrid(VillageGrid::NoBuilding); }

Verdict CanGetBuilding(std::int32_t buildingId) {
  return Buildings().GetBuildingInventory(buildingId) ? Verdict{} : CanBuyBuilding(buildingId);
}

// Status Prepare marks a building that hasn't been bought yet, so it is checked by its kind. Any
// other is checked as an owned building, by its unique id.
Verdict CanPlace(const Building& building) {
  const Spot spot = Spot::Of(building);
  return building.Status == BuildingStatus::Prepare ? CanBuyBuilding(building.BuildingId, spot)
                                                    : CanSetUpBuilding(GetOwnBuildingId(building), spot);
}

ActionResult Place(const BuildingState::BuildingPtr& building) {
  if (const Verdict verdict = CanPlace(*building); !verdict) return LogIfRefused(verdict);
  if (building->Status == BuildingStatus::Prepare) return BuyBuilding(building);
  Report(MakeBuildingRequest<BuildingSetUpRequest>(*building));
  building->SetStatus(BuildingStatus::Normal);
  return Gains();
}

Verdict CanConfirmMove(const Building& building) {
  return CanMoveBuilding(GetOwnBuildingId(building), Spot::Of(building));
}

Verdict ConfirmMove(Building& building, Spot from) {
  // A drag that ends where it started needs no check and sends no request.
  if (Spot::Of(building) == from) return {};
  const Verdict verdict = CanConfirmMove(building);
  if (verdict)
    Report(MakeBuildingRequest<BuildingMoveRequest>(building));
  else
    from.ApplyTo(building);
  return LogIfRefused(verdict);
}

Verdict MoveToInventory(Building& building) {
  if (const Verdict verdict = CanMoveToInventory(building); !verdict) return LogIfRefused(verdict);
  Report(MakeBuildingRequest<BuildingRemoveRequest>(building));
  building.SetStatus(BuildingStatus::Inventory);
  return {};
}

Verdict Enable(Building& building) {
  if (const Verdict verdict = CanEnable(building); !verdict) return LogIfRefused(verdict);
  const auto& row = building.MasterDataBuilding();
  Report(MakeBuildingRequest<BuildingEnableRequest>(building));
  Self().DecreaseGoods(row->ActivationPriceType, row->ActivationPrice);
  building.SetStatus(BuildingStatus::Normal);
  Count(ActionTypes::BuildingActivation_BuildingId, building.BuildingId);
  return {};
}

ActionResult Upgrade(Building& building, Missing missing) {
  if (const Verdict verdict = CanUpgrade(building, missing); !verdict) return LogIfRefused(verdict);
  const auto row = building.MasterDataBuildingUpgrade();
  const Materials materials = UpgradeMaterials(building);
  auto request = MakeBuildingRequest<BuildingUpgradeRequest>(building);
  // Work out the gems before SpendMaterials uses up the stock, or the shortfall could come out
  // differently.
  request.Gem = static_cast<std::int32_t>(GemsForMissing(materials));
  Self().DecreaseGoods(row->UpgradePriceType, row->UpgradePrice);
  Self().DecreaseGoods(Currency::Gem, request.Gem);
  SpendMaterials(materials);
  Piggies().RemovePiggy(row->UpgradePiggyId, row->UpgradePiggyCount);

  // With a Time of 0, the building never enters Upgrading: the start time is now, and
  // IncreaseLevel runs before this returns.
  const bool takesTime = row->Time >= 1;
  if (takesTime) building.SetStatus(BuildingStatus::Upgrading);
  request.StartTime = takesTime ? building.StartTime : Timer::Now();
  Report(request);
  Count(ActionTypes::BuildingUpgradeCount_All);
  Count(ActionTypes::BuildingUpgradeCount_BuildingId, building.BuildingId);
  return takesTime ? Gains() : IncreaseLevel(building);
}

ActionResult Finish(Building& building) {
  if (const Verdict verdict = CanFinish(building); !verdict) return LogIfRefused(verdict);
  if (building.Status == BuildingStatus::Upgrading) {
    PayForRemainingTime<BuildingUpgradeCompleteRequest>(building);
    return IncreaseLevel(building);
  }
  PayForRemainingTime<BuildingSetUpCompleteRequest>(building);
  building.SetStatus(BuildingStatus::SetupComplete);
  Gains gains = Grant(building.MasterDataBuilding()->GetRewardItems(building.BuildIndex));
  building.SetStatus(BuildingStatus::Normal);
  return gains;
}

Verdict AddSlot(Building& building) {
  if (const Verdict verdict = CanAddSlot(building); !verdict) return LogIfRefused(verdict);
  auto request = MakeBuildingRequest<BuildingSlotAddRequest>(building);
  request.Gem = static_cast<std::int32_t>(building.GetSlotAddPrice());  // Gem holds the price in any currency
  Report(request);
  // The price was read before this line, so it is the one for the old slot count. The same number
  // is deducted below.
  ++building.SlotCount;
  Self().DecreaseGoods(building.MasterDataBuildingUpgrade()->SlotAddPriceType, request.Gem);
  if (building.MasterDataBuilding()->Type == BuildingType::Factory) Count(ActionTypes::FactorySlotAddCount_All);
  return {};
}

Verdict CanShootStar(const Building& bottle) {
  const bool isBottle = &bottle == Buildings().GetOwnBuilding(BuildingType::StarBottle);
  return isBottle ? CanShootStar() : Verdict{Reason::Unknown};
}

Reply<ShotStar> ShootStar(Building& bottle) {
  if (const Verdict verdict = CanShootStar(bottle); !verdict) return LogAndRefuse<ShotStar>(verdict);
  ShootStarRequest request;
  request.Star = bottle.MasterDataBuildingUpgrade()->UpgradePrice;
  // The price is captured because LevelUp changes the level whose row it came from. A bottle with
  // 130 and a price of 100 keeps 30. At the maximum level the price is still taken and the reward
  // granted, but the level stays.
  return Ask(request, {.IsOnErrorRestart = true, .ShowWaiting = true},
             [bottle = Ref(bottle), price = request.Star](const ShootStarResponse& answer) {
               if (!bottle->IsMaxLevel()) bottle->LevelUp();
               Self().SetBottleExp(Self().BottleExp() - price);
               Count(ActionTypes::StarAltarRewardGetCount);
               const Rewards reward(answer.RewardInfos);
               return ShotStar{reward, GrantFromResponse(reward)};
             });
}

}  // namespace talvora::Actions
