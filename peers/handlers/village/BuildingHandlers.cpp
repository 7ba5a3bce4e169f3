/*
 * Carries out the player's building requests: buying, placing, upgrading, storing, enabling and
 * adding slots. Handlers check the rules with Require before they change a building, then take the
 * payment and copy the new state into the answer. Work that takes time is split: Purchase and
 * Upgrade store its end in Variable and set a waiting status, and CompleteSetUp and
 * CompleteUpgrade finish it for gems. Rewards can move buildings in memory, so the order of
 * rewarding and reading a building matters throughout.
 */
#include "client/foundation/helpers/ExpandMethods.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/protocol/messages/gameplay/Buildings.hpp"
#include "client/state/rules/PlayerView.hpp"
#include "client/state/rules/Production.hpp"
#include "client/state/rules/checks/Buildings.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/player/PlayerHandlers.hpp"
#include "peers/player/Require.hpp"
#include "peers/player/Village.hpp"

namespace talvora {
namespace {

using ActionTypes = ActingPlayer::ActionTypes;
using Status = ActingPlayer::BuildingStatus;

RowPtr<BuildingRow> RowOf(std::int32_t buildingId) {
  return RequireRow(BuildingRows().GetBuildingData(buildingId), "no such building");
}

// The row of a level describes the step to the next one. A building at level 3 takes the price,
// time and rewards from row 3 to reach level 4, so the row must be read before the level rises.
RowPtr<BuildingUpgradeRow> UpgradeRowOf(const Proto_Building& building) {
  return RequireRow(BuildingRows().GetBuildingUpgrade(building.BuildingId, building.Level), "no such building level");
}

void Set(Proto_Building& building, Status status) { building.Status = ToNumber(status); }

// Returns 1 for the player's first building of this kind, 2 for the second and so on. Prices and times depend on it.
std::int32_t IndexOf(const Proto_Building& building) { return Acting().GetBuilding(building.UID)->CopyNumber; }

template <class Request>
Spot SpotOf(const Request& request) {
  // Must be checked before the conversion below, which would accept numbers that aren't rotations.
  // Max itself is refused as well.
  if (request.Rotate >= static_cast<int>(BuildingRotation::Max))
    throw Refusal(NetworkResultCode::INVALID_PARAMETER, "no such rotation");
  return {request.X, request.Y, BuildingRotation{request.Rotate}};
}

// Copies the values unchecked. Callers must have passed the same request through SpotOf and the
// matching rule check.
template <class Request>
void Place(Proto_Building& building, const Request& request) {
  building.Rotate = request.Rotate;
  building.X = request.X;
  building.Y = request.Y;
}

void Purchase(ActingPlayer& player, const BuildingPurchaseRequest& request, BuildingPurchaseResponse& answer) {
  Require(Actions::CanBuyBuilding(request.BuildingId, SpotOf(request)));
  const auto row = RowOf(request.BuildingId);
  // The building is added before the payment, because its index, and with it the price and time,
  // is only known once it exists. A second building of a kind gets index 2 and pays the price for
  // 2.
  Proto_Building& building = player.AddBuilding(request.BuildingId, Status::Normal);
  Place(building, request);
  const std::int32_t index = IndexOf(building);
  player.Pay(row->GetPriceType(index), row->GetPrice(index));
  const std::int32_t seconds = row->GetTime(index);
  // Variable holds the time at which the work ends: a start at 1000 with 300 seconds gives 1300.
  building.Variable = static_cast<std::int32_t>(player.ResolveActionTime(request.StartTime) + seconds);
  // Without a building time, the status stays Normal as set by AddBuilding above.
  if (seconds >= 1) Set(building, Status::Setup);
  // Copied before the reward, which may add buildings and leave this reference invalid.
  answer.Building = building;
  // Buildings that need time get their reward in CompleteSetUp instead, so it is never given here
  // for them.
  if (seconds < 1) player.Reward(row->GetRewardItems(index));
  // Read last, so that the amounts include both the payment and the reward.
  answer.Gold = player.Record.User.Gold;
  answer.Gem = player.Record.User.Gem;
}

// Puts a building on the map at once and free of charge. This is the counterpart of Remove, which
// sets the status Inventory.
void SetUp(ActingPlayer& player, const BuildingSetUpRequest& request, BuildingSetUpResponse& answer) {
  Require(Actions::CanSetUpBuilding(request.UID, SpotOf(request)));
  Proto_Building& building = player.Building(request.UID);
  Place(building, request);
  Set(building, Status::Normal);
  answer.Building = building;
}

// Charges gems for the time that is still left. With Variable at 1300 and the time at 1200, 100
// seconds are left, and the price is worked out from these, the full price and the full time.
// Variable must still hold the end of the work.
void PayForRemainingTime(ActingPlayer& player, const Proto_Building& building, std::int32_t price,
                         std::int32_t seconds) {
  const auto left = static_cast<float>(building.Variable - player.Time());
  player.Pay(Currency::Gem, ExpandMethods::GetCompletePrice(price, seconds, left, player.FinishingCostsGems()));
}

void CompleteSetUp(ActingPlayer& player, const BuildingSetUpCompleteRequest& request,
                   BuildingSetUpCompleteResponse& answer) {
  // The returned time isn't needed, but the call has to come before the check and before
  // PayForRemainingTime, which reads the player's time.
  player.ResolveActionTime(request.CompleteTime);
  Require(Actions::CanFinishBuilding(request.UID, Actions::BuildingWork::Construction));
  Proto_Building& building = player.Building(request.UID);
  const auto row = RowOf(building.BuildingId);
  const std::int32_t index = IndexOf(building);
  PayForRemainingTime(player, building, row->GetCompletePrice(index), row->GetTime(index));
  Set(building, Status::Normal);
  // As in Purchase, the copy is made before the reward can move the building.
  answer.Building = building;
  answer.Rewards = player.Reward(row->GetRewardItems(index));
  answer.Gem = player.Record.User.Gem;
}

// Finishes an upgrade for both Upgrade and CompleteUpgrade. The row must be that of the old level.
// References to the building that the caller holds may be invalid afterwards.
std::vector<Proto_RewardInfo> LevelUp(ActingPlayer& player, std::int32_t uniqueId, const BuildingUpgradeRow& row) {
  auto rewards = player.Reward(row.RewardItems);
  // Look up the building again, because the rewards may have added buildings and moved it in memory.
  Proto_Building& building = player.Building(uniqueId);
  IncreaseLevel(player, building);
  Set(building, Status::Normal);
  return rewards;
}

void Upgrade(ActingPlayer& player, const BuildingUpgradeRequest& request, BuildingUpgradeResponse& answer) {
  // The same request.Gem goes to this check and to SpendMaterials, so both treat missing materials
  // alike.
  Require(Actions::CanUpgradeBuilding(request.UID, MissingPolicyFor(request.Gem)));
  Proto_Building& building = player.Building(request.UID);
  const auto row = UpgradeRowOf(building);
  player.Pay(row->UpgradePriceType, row->UpgradePrice);
  // The materials depend on the current level, so they are taken before LevelUp can raise it.
  player.SpendMaterials(Actions::BuildingUpgradeMaterials(building.BuildingId, building.Level), request.Gem);
  if (row->UpgradePiggyCount > 0) player.RemovePiggy(row->UpgradePiggyId, row->UpgradePiggyCount);

  const std::int64_t start = player.ResolveActionTime(request.StartTime);
  if (row->Time >= 1) {
    // The level isn't raised yet, so CompleteUpgrade finds the same row again for its price and
    // rewards.
    building.Variable = static_cast<std::int32_t>(start + row->Time);
    Set(building, Status::Upgrading);
  } else {
    LevelUp(player, request.UID, *row);
  }
  // Upgrades are counted when they start. CompleteUpgrade doesn't count them again.
  player.Count(ActionTypes::BuildingUpgradeCount_All, -1);
  player.Count(ActionTypes::BuildingUpgradeCount_BuildingId, row->BuildingId);
  // Looked up again instead of using the reference from above, because LevelUp may have moved the
  // building.
  answer.Building = player.Building(request.UID);
  answer.Gold = player.Record.User.Gold;
  answer.Gem = player.Record.User.Gem;
}

void CompleteUpgrade(ActingPlayer& player, const BuildingUpgradeCompleteRequest& request,
                     BuildingUpgradeCompleteResponse& answer) {
  player.ResolveActionTime(request.CompleteTime);
  Require(Actions::CanFinishBuilding(request.UID, Actions::BuildingWork::Upgrade));
  const Proto_Building& building = player.Building(request.UID);
  const auto row = UpgradeRowOf(building);
  // Has to come before LevelUp, because the reference to the building may not survive the rewards.
  PayForRemainingTime(player, building, row->CompletePrice, row->Time);
  answer.Rewards = LevelUp(player, request.UID, *row);
  answer.Building = player.Building(request.UID);
  answer.Gem = player.Record.User.Gem;
}

void Move(ActingPlayer& player, const BuildingMoveRequest& request, BuildingMoveResponse& answer) {
  Require(Actions::CanMoveBuilding(request.UID, SpotOf(request)));
  Proto_Building& building = player.Building(request.UID);
  Place(building, request);
  answer.Building = building;
}

void Remove(ActingPlayer& player, const BuildingRemoveRequest& request, BuildingRemoveResponse& answer) {
  Require(Actions::CanStoreBuilding(request.UID));
  Proto_Building& building = player.Building(request.UID);
  // Only the status changes. The building keeps its level and slots, and nothing is refunded.
  Set(building, Status::Inventory);
  answer.Building = building;
}

void Enable(ActingPlayer& player, const BuildingEnableRequest& request, BuildingEnableResponse& answer) {
  Require(Actions::CanEnableBuilding(request.UID));
  Proto_Building& building = player.Building(request.UID);
  const auto row = RowOf(building.BuildingId);
  // The price belongs to the kind of building and doesn't depend on its level.
  player.Pay(row->ActivationPriceType, row->ActivationPrice);
  Set(building, Status::Normal);
  player.Count(ActionTypes::BuildingActivation_BuildingId, building.BuildingId);
  answer.Building = building;
  answer.Gold = player.Record.User.Gold;
}

void AddSlot(ActingPlayer& player, const BuildingSlotAddRequest& request, BuildingSlotAddResponse& answer) {
  Require(Actions::CanAddSlot(request.UID));
  Proto_Building& building = player.Building(request.UID);
  const auto row = UpgradeRowOf(building);
  const SlotPricing pricing{row->SlotAddType, row->SlotAddPrice, row->SlotAddPriceValue, row->SlotCount};
  // The price is based on the number of slots before the new one: a building with 4 slots pays the
  // price for 4 and then has 5. Raising the count first would charge for the wrong slot.
  player.Pay(row->SlotAddPriceType, SlotAddPrice(pricing, building.SlotCount));
  ++building.SlotCount;
  if (RowOf(building.BuildingId)->Type == BuildingType::Factory) player.Count(ActionTypes::FactorySlotAddCount_All, -1);
  answer.Building = building;
  answer.Gem = player.Record.User.Gem;
}

void ShootStar(ActingPlayer& player, const ShootStarRequest&, ShootStarResponse& answer) {
  Require(Actions::CanShootStar());
  Proto_Building* bottle = player.FindBuilding(BuildingType::StarBottle);
  // Read before the level changes, so that the cost and the reward belong to the same level.
  const auto row = UpgradeRowOf(*bottle);
  player.Pay(Currency::BottleExp, row->UpgradePrice);
  // At the highest level the bottle stays as it is, but the player still pays and gets the reward.
  // With a maximum of 10, level 9 becomes 10 and level 10 remains 10.
  if (bottle->Level < BuildingRows().GetBuildingUpgradeMaxLevel(bottle->BuildingId)) ++bottle->Level;
  // The pointer isn't used after the reward below, which may move the bottle in memory.
  answer.BuildingLevel = bottle->Level;
  player.Count(ActionTypes::StarAltarRewardGetCount, -1);
  answer.RewardInfos = player.Reward(row->RewardItems);
  answer.BottleExp = player.Record.User.BottleExp;
}

}  // namespace

void AddBuildingHandlers(PlayerHandlers& handlers) {
  handlers.On<BuildingPurchaseRequest>(Purchase);
  handlers.On<BuildingSetUpRequest>(SetUp);
  handlers.On<BuildingSetUpCompleteRequest>(CompleteSetUp);
  handlers.On<BuildingUpgradeRequest>(Upgrade);
  handlers.On<BuildingUpgradeCompleteRequest>(CompleteUpgrade);
  handlers.On<BuildingMoveRequest>(Move);
  handlers.On<BuildingRemoveRequest>(Remove);
  handlers.On<BuildingEnableRequest>(Enable);
  handlers.On<BuildingSlotAddRequest>(AddSlot);
  handlers.On<ShootStarRequest>(ShootStar);
}

}  // namespace talvora
