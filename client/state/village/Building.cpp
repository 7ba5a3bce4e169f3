/*
 * Runs the life of a single building: its state, its countdown, its prices and its place on the
 * grid. A state change stores the end time in Variable and registers the building with
 * UpdateEventManager, whose updates compare the clock with that time and raise a signal once it
 * has passed. Times and prices depend on the state: a construction uses the building row together
 * with BuildIndex, an upgrade uses the row of the current level. Missing rows give 0, null or an
 * empty text.
 */
#include <algorithm>

#include "client/foundation/helpers/ExpandMethods.hpp"
#include "client/foundation/time/UpdateEventManager.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/protocol/messages/records/Players.hpp"
#include "client/protocol/messages/records/Village.hpp"
#include "client/state/player/PlayerGoods.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/rules/Production.hpp"
#include "client/state/village/BuildingState.hpp"
#include "engine/base/EnumNames.hpp"
#include "engine/base/Format.hpp"

namespace talvora {

using Building = BuildingState::Building;

// The highest state is 102, so indexes 0 to 102 are needed for it to have a name.
template <>
inline constexpr std::size_t NamedValues<Building::State> = 103;

namespace {

constexpr std::int32_t TimeIsOver = 3, ConstructionIsSeen = 4;

// Values without a name are shown as numbers: 50 lies in the gap between Disable and Prepare, so
// it gives "50".
template <class Enum>
std::string NameOf(Enum value) {
  const auto number = static_cast<std::size_t>(value);
  const bool hasName = number < EnumNames<Enum>.size() && !EnumNames<Enum>[number].empty();
  return hasName ? std::string(EnumNames<Enum>[number]) : std::to_string(number);
}

// Notifies the script that is waiting for a construction, if there is one. Scripts wait for one building at a time.
void CallWaitingScript(std::int32_t what) {
  // The callback is taken out before it is called. It therefore runs once, and a script can
  // register its next wait from inside the call without losing it.
  if (const auto waiting = std::exchange(Buildings().OnWaitForBuildingConstructComplete, {})) waiting(what);
}

}  // namespace

Building::Building(const Proto_Building& record)
    : Status(State{record.Status}),
      RotateAngle(Rotate{record.Rotate}),
      UniqueId(record.UID),
      BuildingId(record.BuildingId),
      Level(record.Level),
      X(record.X),
      Y(record.Y),
      SlotCount(record.SlotCount),
      Variable(record.Variable) {
  // Variable already holds the end time from the record, so a construction that is still running
  // resumes its countdown. BuildIndex stays 0 until the village sets it.
  SetUpdate();
}

// Leaves Variable at 0 and doesn't register for updates, so a friend's building has no countdown
// when it is created.
Building::Building(const Proto_FriendBuilding& record)
    : Status(State{record.Status}),
      RotateAngle(Rotate{record.Rotate}),
      UniqueId(record.UID),
      BuildingId(record.BuildingId),
      Level(record.Level),
      X(record.X),
      Y(record.Y) {}

Building::Building(std::int32_t uniqueId, std::int32_t buildingId, std::int32_t level, State status, Rotate angle,
                   std::int32_t x, std::int32_t y, std::int32_t buildIndex)
    : Status(status),
      RotateAngle(angle),
      UniqueId(uniqueId),
      BuildingId(buildingId),
      Level(level),
      X(x),
      Y(y),
      BuildIndex(buildIndex) {
  if (const auto& row = MasterDataBuilding()) SlotCount = row->GetSlotCount(level);
  // Needs BuildingId and BuildIndex, which the initializers have set, and must come before
  // SetUpdate, which compares this end time with the clock.
  Variable = static_cast<std::int32_t>(Timer::Now() + GetSetupCompleteTime());
  SetUpdate();
}

const RowPtr<BuildingRow>& Building::MasterDataBuilding() const {
  // The row is kept after the first successful lookup. A null result isn't remembered, so a
  // missing row is looked up again on each call.
  if (!row_) row_ = BuildingRows().GetBuildingData(BuildingId);
  return row_;
}

const RowPtr<BuildingUpgradeRow>& Building::MasterDataBuildingUpgrade() const {
  // Comparing the levels refreshes the cached row after Level changes, so code that raises the
  // level needn't clear it.
  if (!upgradeRow_ || upgradeRow_->BuildingLevel != Level)
    upgradeRow_ = BuildingRows().GetBuildingUpgrade(BuildingId, Level);
  return upgradeRow_;
}

void Building::SetStatus(State state) {
  // Setting the same state again must not restart the countdown or raise the signal.
  if (state == Status) return;
  Status = state;
  StartTime = static_cast<std::int32_t>(Timer::Now());
  // GetCompleteTime reads the new Status, so Status has to be assigned first. An upgrade of 60
  // seconds that starts at 1000 ends at 1060. States without a duration leave the previous end
  // time in Variable.
  if (const std::int32_t seconds = GetCompleteTime(); seconds > 0) Variable = StartTime + seconds;
  SetUpdate();
  if (state == State::SetupComplete) CallWaitingScript(ConstructionIsSeen);
  // Raised last, so that listeners see the new state together with its times.
  OnChangeState(state);
}

// Registers the building for updates while a construction or upgrade is running.
void Building::SetUpdate() {
  // Leaving Setup or Upgrading cancels the countdown. If the end time has already passed, nothing
  // is registered, and OnProgressTimeOver isn't raised for that construction or upgrade.
  auto& updates = UpdateEventManager::Instance();
  const auto onUpdate = Action<>::of<&Building::UpdateTime>(this);
  if (Status != State::Setup && Status != State::Upgrading)
    updates.SubstractUpdate(onUpdate);
  else if (!IsComplete(Timer::Now()))
    updates.AddUpdate(onUpdate);
}

void Building::UpdateTime() {
  // Widened to 64 bits, because Unix seconds times 1000 don't fit in 32 bits. With an end time of
  // 1060, the first update that passes is at 1060001 milliseconds.
  if (static_cast<std::int64_t>(Timer::GetUnixMillisecondsTime()) <= std::int64_t{Variable} * 1000) return;
  CallWaitingScript(TimeIsOver);
  // Unregisters before raising the signal, so that a listener who starts the next upgrade doesn't
  // have its new registration removed afterwards.
  UpdateEventManager::Instance().SubstractUpdate(Action<>::of<&Building::UpdateTime>(this));
  OnProgressTimeOver();
}

// Stored buildings and those in Prepare also count as complete, as does a building that is being
// upgraded.
bool Building::IsBuildCompleteStatus() const {
  return Status != State::Setup && Status != State::Disable && Status != State::SetupComplete;
}

// SetStatus relies on 0 for states that have no duration.
std::int32_t Building::GetCompleteTime() const {
  if (Status == State::Setup) return GetSetupCompleteTime();
  const auto row = Status == State::Upgrading ? MasterDataBuildingUpgrade() : nullptr;
  return row ? std::int32_t{row->Time} : 0;
}

std::int32_t Building::GetSetupCompleteTime() const {
  return MasterDataBuilding() ? MasterDataBuilding()->GetTime(BuildIndex) : 0;
}

std::int32_t Building::GetCompletePrice() const {
  if (Status == State::Setup && MasterDataBuilding()) return MasterDataBuilding()->GetCompletePrice(BuildIndex);
  const auto row = Status == State::Upgrading ? MasterDataBuildingUpgrade() : nullptr;
  return row ? std::int32_t{row->CompletePrice} : 0;
}

std::int64_t Building::GetSlotAddPrice() const {
  const auto& row = MasterDataBuildingUpgrade();
  if (!row) return 0;
  return SlotAddPrice({row->SlotAddType, row->SlotAddPrice, row->SlotAddPriceValue, row->SlotCount}, SlotCount);
}

std::int32_t Building::GetCompletePriceLeftTime(std::int64_t currentTime) const {
  if (Status != State::Setup && Status != State::Upgrading) return 0;
  // The full price and the full time both follow the current state, so they belong together. The
  // remaining time turns negative once the end has passed.
  return ExpandMethods::GetCompletePrice(GetCompletePrice(), GetCompleteTime(),
                                         static_cast<float>(GetLeftTime(currentTime)));
}

// The highest level is the one without an upgrade row for the level above it.
bool Building::IsMaxLevel() const { return !BuildingRows().GetBuildingUpgrade(BuildingId, Level + 1); }

Footprint Building::GetFootprint() const {
  // UpgradeComplete is included because Level hasn't increased yet. Without it, the building would
  // shrink to its old size until the player has seen the upgrade.
  const bool isUpgrading = Status == State::Upgrading || Status == State::UpgradeComplete;
  return FootprintOf(BuildingId, Level, isUpgrading, Spot::Of(*this));
}

void Building::RotateBuilding() {
  // A value outside the valid range is left alone, and the step after the last rotation wraps
  // around through the modulo.
  if (RotateAngle >= Rotate::Rotate0 && RotateAngle < Rotate::Max)
    RotateAngle = Rotate{(static_cast<std::int32_t>(RotateAngle) + 1) % static_cast<std::int32_t>(Rotate::Max)};
}

float Building::GetRotateAngle() const {
  // The yaw is the rotation plus 180 degrees, within one full turn: 90 gives 270, and 270 gives
  // 450, which is 90. The default covers Rotate0 and unknown values.
  switch (RotateAngle) {
    case Rotate::Rotate90:
      return 270;
    case Rotate::Rotate180:
      return 0;
    case Rotate::Rotate270:
      return 90;
    default:
      return 180;
  }
}

std::string Building::GetResourceName() const {
  const auto& row = MasterDataBuilding();
  if (!row) return {};
  const auto& level = MasterDataBuildingUpgrade();
  const bool hasLevels = row->Upgrade != BuildingRow::UpgradeType::None;
  // The level's own model is used only if the building has upgrades and the row names one.
  // Otherwise all levels share the building's file.
  return hasLevels && level && !level->ResourceName.empty() ? level->ResourceName : row->FileName;
}

std::string Building::GetResourceFullPath() const {
  return MasterDataBuilding() ? MasterDataBuilding()->GetResourcePath() + GetResourceName() : std::string();
}

void Building::DecreaseCurreny() const {
  // The price depends on BuildIndex, so it must be set before paying. Without a row, nothing is
  // charged.
  if (const auto& row = MasterDataBuilding())
    Self().DecreaseGoods(row->GetPriceType(BuildIndex), row->GetPrice(BuildIndex));
}

std::int32_t Building::GetRewardItemCount() const {
  return MasterDataBuilding() ? MasterDataBuilding()->GetRewardItemCount(BuildIndex) : 0;
}

const Rewards::Reward* Building::GetRewardItem(std::int32_t index) const {
  return MasterDataBuilding() ? MasterDataBuilding()->GetRewardItem(BuildIndex, index) : nullptr;
}

std::string Building::ToString() const {
  return formatText(
      "[Building] {0} BuildingId : {1} Level : {2} Status : {3} RotateAngle : {4} X : {5} Y : {6} SlotCount : {7} "
      "Variable : {8}",
      UniqueId, BuildingId, Level, NameOf(Status), NameOf(RotateAngle), X, Y, SlotCount, Variable);
}

}  // namespace talvora
