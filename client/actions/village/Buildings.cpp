#include "client/actions/village/Buildings.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/masterdata/tables/VillageTables.hpp"
#include "client/protocol/messages/gameplay/Buildings.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/BushState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/state/village/UnitState.hpp"

namespace talvora::Actions {
namespace {

using BuildingStatus = Building::State;

Verdict NeedsStatus(const Building& building, BuildingStatus status) {
  if (Buildings().GetOwnBuilding(building.UniqueId) != &building || !building.MasterDataBuilding())
    return {Reason::Unknown};
  return Needs(building.Status == status, Reason::WrongState);
}

Footprint FootprintOf(const Building& building) {
  return {building.X, building.Y, building.Width(), building.Height()};
}

Verdict NeedsFreeCells(const Building& building, const Footprint& cells) {
  return Needs(OwnGrid(&building).IsBuildingBuild(cells), Reason::Place);
}
Verdict NeedsFreeCells(const Building& building) { return NeedsFreeCells(building, FootprintOf(building)); }

Verdict NeedsRoomToGrow(const Building& building) {
  const auto next = BuildingRows().GetBuildingUpgrade(building.BuildingId, building.Level + 1);
  const Footprint grown{building.X, building.Y, next->GetWidth(building.RotateAngle),
                        next->GetHeight(building.RotateAngle)};
  return grown.Width > building.Width() || grown.Height > building.Height() ? NeedsFreeCells(building, grown)
                                                                            : Verdict{};
}

template <class Request>
Request About(const Building& building) {
  Request request;
  if constexpr (requires { request.UID; }) request.UID = static_cast<std::uint16_t>(building.UniqueId);
  if constexpr (requires { request.Rotate; }) {
    request.Rotate = static_cast<std::uint8_t>(building.RotateAngle);
    request.X = static_cast<std::int8_t>(building.X);
    request.Y = static_cast<std::int8_t>(building.Y);
  }
  return request;
}

Verdict CanBuyBuilding(std::int32_t buildingId) {
  using BuildResult = BuildingTables::Building::BuildResult;
  const auto row = BuildingRows().GetBuildingData(buildingId);
  if (!row || row->Buy == BuildingTables::Building::BuyType::None) return {Reason::Unknown};
  const BuildResult result = row->IsBuild();
  if (result == BuildResult::ErrorPlayerLevelLimit)
    return {Reason::PlayerLevel, 0, row->IsPlayerLevelLimit() ? row->PlayerLevelLimit : row->GetNextLevelIncreament()};
  if (result != BuildResult::Success) return {Reason::AtLimit};
  const std::int32_t copy = Buildings().GetBuildingCount(buildingId) + 1;
  return NeedsGoods(row->GetPriceType(copy), row->GetPrice(copy));
}

Gains BuyBuilding(const BuildingState::BuildingPtr& building) {
  // A decoration that came as a reward while he looked for a place has taken the number.
  building->UniqueId = Buildings().MakeBuildingUniqueId();
  building->BuildIndex = Buildings().GetBuildingBuildIndex(building->BuildingId, building->UniqueId);
  const bool isBuilt = building->GetSetupCompleteTime() < 1;
  building->SetStatus(isBuilt ? BuildingStatus::Normal : BuildingStatus::Setup);
  Buildings().AddBuildingData(building);
  building->DecreaseCurreny();

  auto request = About<BuildingPurchaseRequest>(*building);
  request.BuildingId = static_cast<std::uint16_t>(building->BuildingId);
  request.StartTime = building->StartTime;
  Report(request);
  return isBuilt ? Grant(building->MasterDataBuilding()->GetRewardItems(building->BuildIndex)) : Gains();
}

// The rewards get the room of the old level, as at the server.
Gains RaiseLevel(Building& building) {
  building.SetStatus(BuildingStatus::UpgradeComplete);
  Gains gains = Grant(building.MasterDataBuildingUpgrade()->RewardItems);
  building.LevelUp();
  if (building.MasterDataBuilding()->Type == BuildingState::BuildingType::BirdCamp)
    for (const auto& bird : UnitRows().GetUnitUpgradeByBuildingLevel(building.Level))
      if (bird->GetLevel() == 1) Units().AddUnit(bird->GetId(), 0, true);
  building.SetStatus(BuildingStatus::Normal);
  return gains;
}

template <class Request>
void PayForTheRest(const Building& building) {
  auto request = About<Request>(building);
  request.CompleteTime = Timer::Now();
  request.Gem = building.GetCompletePriceLeftTime(request.CompleteTime);
  Report(request);
  Self().DecreaseGoods(Currency::Gem, request.Gem);
}

}  // namespace

VillageGrid OwnGrid(const Building* without) {
  VillageGrid grid(*VillageRows().MyVillageData());
  for (const std::int32_t bushId : Bushes().BushDatas())
    if (VillageRows().IsBushMyVillage(bushId)) grid.RemoveBush(bushId);
  for (const auto& building : Buildings().GetOwnBuildings())
    if (building.get() != without && building->Status != BuildingStatus::Inventory)
      grid.MarkBuilding(FootprintOf(*building), building->BuildingId, building->UniqueId);
  for (const auto& [id, box] : Bushes().BushItemBoxDatas()) grid.MarkBushItemBox({box.X, box.Y}, box.BushItemBoxId, id);
  return grid;
}

Verdict CanGetBuilding(std::int32_t buildingId) {
  return Buildings().GetBuildingInventory(buildingId) ? Verdict{} : CanBuyBuilding(buildingId);
}

Verdict CanPlace(const Building& building) {
  const bool isNew = building.Status == BuildingStatus::Prepare;
  return AllOf({isNew ? CanBuyBuilding(building.BuildingId) : NeedsStatus(building, BuildingStatus::Inventory),
                NeedsFreeCells(building)});
}

Done Place(const BuildingState::BuildingPtr& building) {
  if (const Verdict verdict = CanPlace(*building); !verdict) return verdict;
  if (building->Status == BuildingStatus::Prepare) return BuyBuilding(building);
  Report(About<BuildingSetUpRequest>(*building));
  building->SetStatus(BuildingStatus::Normal);
  return Gains();
}

Verdict CanConfirmMove(const Building& building) {
  return AllOf({NeedsStatus(building, building.Status),
                Needs(building.Status != BuildingStatus::Inventory, Reason::WrongState), NeedsFreeCells(building)});
}

Verdict ConfirmMove(Building& building, Spot from) {
  if (Spot::Of(building) == from) return {};
  const Verdict verdict = CanConfirmMove(building);
  if (verdict)
    Report(About<BuildingMoveRequest>(building));
  else
    from.Put(building);
  return verdict;
}

Verdict CanPutAway(const Building& building) {
  if (const Verdict verdict = NeedsStatus(building, BuildingStatus::Normal); !verdict) return verdict;
  return Needs(building.MasterDataBuilding()->Inventory != BuildingTables::Building::InventoryType::None,
               Reason::Unknown);
}

Verdict PutAway(Building& building) {
  if (const Verdict verdict = CanPutAway(building); !verdict) return verdict;
  Report(About<BuildingRemoveRequest>(building));
  building.SetStatus(BuildingStatus::Inventory);
  return {};
}

Verdict CanEnable(const Building& building) {
  if (const Verdict verdict = NeedsStatus(building, BuildingStatus::Disable); !verdict) return verdict;
  const auto& row = building.MasterDataBuilding();
  return AllOf({NeedsLevel(row->ActivationLevel), NeedsGoods(row->ActivationPriceType, row->ActivationPrice)});
}

Verdict Enable(Building& building) {
  if (const Verdict verdict = CanEnable(building); !verdict) return verdict;
  const auto& row = building.MasterDataBuilding();
  Report(About<BuildingEnableRequest>(building));
  Self().DecreaseGoods(row->ActivationPriceType, row->ActivationPrice);
  building.SetStatus(BuildingStatus::Normal);
  Count(ActionTypes::BuildingActivation_BuildingId, building.BuildingId);
  return {};
}

Materials UpgradeMaterials(const Building& building) {
  Materials materials;
  if (const auto& row = building.MasterDataBuildingUpgrade())
    for (const auto& item : row->UpgradeItems)
      if (item.Id != 0 && item.Count > 0) materials.push_back({item.Id, item.Count});
  return materials;
}

Verdict CanUpgrade(const Building& building, Missing missing) {
  if (const Verdict verdict = NeedsStatus(building, BuildingStatus::Normal); !verdict) return verdict;
  const auto& row = building.MasterDataBuildingUpgrade();
  if (!row || building.IsMaxLevel()) return {Reason::AtLimit};
  const std::int64_t gems = row->UpgradePriceType == Currency::Gem ? std::int64_t{row->UpgradePrice} : 0;
  return AllOf({Needs(row->UpgradePriceType != Currency::None, Reason::Unknown), NeedsLevel(row->PlayerLevelLimit),
                NeedsGoods(row->UpgradePriceType, row->UpgradePrice),
                NeedsPiggies(row->UpgradePiggyId, row->UpgradePiggyCount),
                NeedsMaterials(UpgradeMaterials(building), missing, gems), NeedsRoomToGrow(building)});
}

Done Upgrade(Building& building, Missing missing) {
  if (const Verdict verdict = CanUpgrade(building, missing); !verdict) return verdict;
  const auto row = building.MasterDataBuildingUpgrade();
  const Materials materials = UpgradeMaterials(building);
  auto request = About<BuildingUpgradeRequest>(building);
  request.Gem = static_cast<std::int32_t>(GemsForMissing(materials));
  Self().DecreaseGoods(row->UpgradePriceType, row->UpgradePrice);
  Self().DecreaseGoods(Currency::Gem, request.Gem);
  TakeMaterials(materials);
  Piggies().RemovePiggy(row->UpgradePiggyId, row->UpgradePiggyCount);

  const bool takesTime = row->Time >= 1;
  if (takesTime) building.SetStatus(BuildingStatus::Upgrading);
  request.StartTime = takesTime ? building.StartTime : Timer::Now();
  Report(request);
  Count(ActionTypes::BuildingUpgradeCount_All);
  Count(ActionTypes::BuildingUpgradeCount_BuildingId, building.BuildingId);
  return takesTime ? Gains() : RaiseLevel(building);
}

Verdict CanFinish(const Building& building) {
  const bool isUpgrade = building.Status == BuildingStatus::Upgrading;
  return AllOf({NeedsStatus(building, isUpgrade ? BuildingStatus::Upgrading : BuildingStatus::Setup),
                Needs(!isUpgrade || building.MasterDataBuildingUpgrade(), Reason::Unknown),
                NeedsGoods(Currency::Gem, building.GetCompletePriceLeftTime(Timer::Now()))});
}

Done Finish(Building& building) {
  if (const Verdict verdict = CanFinish(building); !verdict) return verdict;
  if (building.Status == BuildingStatus::Upgrading) {
    PayForTheRest<BuildingUpgradeCompleteRequest>(building);
    return RaiseLevel(building);
  }
  PayForTheRest<BuildingSetUpCompleteRequest>(building);
  building.SetStatus(BuildingStatus::SetupComplete);
  Gains gains = Grant(building.MasterDataBuilding()->GetRewardItems(building.BuildIndex));
  building.SetStatus(BuildingStatus::Normal);
  return gains;
}

Verdict CanAddSlot(const Building& building) {
  const auto& row = building.MasterDataBuildingUpgrade();
  if (!row) return {Reason::Unknown};
  return AllOf({NeedsStatus(building, building.Status), Needs(building.SlotCount < row->SlotMax, Reason::AtLimit),
                NeedsGoods(row->SlotAddPriceType, building.GetSlotAddPrice())});
}

Verdict AddSlot(Building& building) {
  if (const Verdict verdict = CanAddSlot(building); !verdict) return verdict;
  auto request = About<BuildingSlotAddRequest>(building);
  request.Gem = static_cast<std::int32_t>(building.GetSlotAddPrice());  // whatever the currency
  Report(request);
  ++building.SlotCount;
  Self().DecreaseGoods(building.MasterDataBuildingUpgrade()->SlotAddPriceType, request.Gem);
  if (building.MasterDataBuilding()->Type == BuildingState::BuildingType::Factory)
    Count(ActionTypes::FactorySlotAddCount_All);
  return {};
}

Verdict CanShootStar(const Building& bottle) {
  const auto& row = bottle.MasterDataBuildingUpgrade();
  if (!row || &bottle != Buildings().GetOwnBuilding(BuildingState::BuildingType::StarBottle)) return {Reason::Unknown};
  return AllOf({NeedsStatus(bottle, BuildingStatus::Normal), NeedsGoods(Currency::BottleExp, row->UpgradePrice)});
}

Reply<ShotStar> ShootStar(Building& bottle) {
  if (const Verdict verdict = CanShootStar(bottle); !verdict) return NotAllowed<ShotStar>(verdict);
  ShootStarRequest request;
  request.Star = bottle.MasterDataBuildingUpgrade()->UpgradePrice;
  return Ask(request, {.IsOnErrorRestart = true, .ShowWaiting = true},
             [bottle = Ref(bottle), price = request.Star](const ShootStarResponse& answer) {
               if (!bottle->IsMaxLevel()) bottle->LevelUp();
               Self().SetBottleExp(Self().BottleExp() - price);
               Count(ActionTypes::StarAltarRewardGetCount);
               const Rewards reward(answer.RewardInfos);
               return ShotStar{reward, GrantAnswered(reward)};
             });
}

}  // namespace talvora::Actions
