/*
 * Keeps the player's units: held and pending counts in one Store, a record for each unit id, and a
 * queue of batches that are being made. AddUnitMake queues a batch, reports it and takes the gold.
 * Update checks whether the first batch is done and passes it to Complete, which is also the way
 * to finish early for gems. Complete takes the batch off the queue and then either adds the units
 * itself or leaves a completion record and calls back. Changes of the counts end in NotifyChanged.
 */
#include "client/state/village/UnitState.hpp"

#include <algorithm>

#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/protocol/messages/gameplay/Units.hpp"
#include "client/state/Ask.hpp"
#include "client/state/GameState.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/state/rules/Production.hpp"
#include "client/state/village/BuildingState.hpp"

namespace talvora {
namespace {

using ActionTypes = GameEventSystem::ActionTypes;

}  // namespace

UnitState::UnitState() : units_(std::make_unique<UnitManager>()) {}
UnitState::~UnitState() = default;

// Drops counts, records and queue together. Pointers from GetUnit or GetUnitList end with the old
// manager.
void UnitState::ResetUnits() { units_ = std::make_unique<UnitManager>(); }

using Unit = UnitState::Unit;
using UnitManager = UnitState::UnitManager;

Unit::Unit(const Proto_Unit& record) : id_(record.UnitId), level_(record.Level) {
  SetDriverSkillLevel(record.SkillLevel);
}

// The size is 0 without a camp, so checked adds then find no room.
std::int64_t UnitManager::GetUnitInventorySize() const {
  const auto camp = Buildings().GetOwnUpgrade(BuildingType::BirdCamp);
  return camp ? camp->Ability01 : 0;
}

std::int64_t UnitManager::GetTotalUnitCount(bool exceptPending) const {
  return exceptPending ? units_.Held.GetTotalCount() : units_.GetTotalCount();
}

std::int64_t UnitManager::GetUnitCount(std::int32_t id, bool exceptPending) const {
  return exceptPending ? units_.Held.GetCount(id) : units_.GetCount(id);
}

// Pending units count as taken space, so a reservation can't be used twice.
std::int64_t UnitManager::RoomFor(bool isCheckOver) const {
  return isCheckOver ? Store::FreeRoom(GetUnitInventorySize(), GetTotalUnitCount()) : Store::Unlimited;
}

// New records start at level 1. An existing one is left alone, which keeps its level and skill.
void UnitManager::EnsureRecord(std::int32_t id) {
  Proto_Unit record;
  record.UnitId = id;
  record.Level = 1;
  if (!GetUnit(id)) records_.emplace_back(record);
}

// The record is created even if no unit fits.
void UnitManager::AddUnit(std::int32_t id, std::int64_t count, bool isCheckOver) {
  EnsureRecord(id);
  if (units_.Add(id, count, RoomFor(isCheckOver)) > 0) NotifyChanged();
}

// Returns how many were reserved, which can be fewer than asked for when space is checked.
std::int64_t UnitManager::AddUnitAsync(std::int32_t id, std::int64_t count, bool isCheckOver) {
  EnsureRecord(id);
  const std::int64_t taken = units_.Reserve(id, count, RoomFor(isCheckOver));
  if (taken > 0 && taken == count) NotifyChanged();
  return taken;
}

void UnitManager::PendingUnitToInventory(std::int32_t id, std::int64_t count) {
  if (units_.Commit(id, count) > 0) NotifyChanged();
}

// Returns early so that listeners aren't called when nothing is pending.
void UnitManager::PendingUnitAllToInventory() {
  if (units_.Pending.GetIdList().empty()) return;
  units_.CommitAll();
  NotifyChanged();
}

void UnitManager::RemoveUnit(std::int32_t id, std::int64_t count) {
  if (units_.Held.Remove(id, count) > 0) NotifyChanged();
}

// EnsureRecord must come first, since the result of GetUnit is dereferenced without a check. The
// level and skill are replaced, but the amount is added to the held units, with no limit on space.
void UnitManager::SetUnit(const Proto_Unit& record) {
  EnsureRecord(record.UnitId);
  *GetUnit(record.UnitId) = Unit(record);
  AddUnit(record.UnitId, record.Amount, false);
}

Unit* UnitManager::GetUnit(std::int32_t id) {
  const auto record = std::ranges::find(records_, id, &Unit::GetId);
  return record == records_.end() ? nullptr : &*record;
}

// The pointers refer to the manager's own records, not to copies.
std::vector<const Unit*> UnitManager::GetUnitList() const {
  std::vector<const Unit*> list;
  for (const Unit& unit : records_) list.push_back(&unit);
  return list;
}

std::vector<std::int32_t> UnitManager::GetUnitUniqueIdList() const {
  std::vector<std::int32_t> ids;
  for (const Unit& unit : records_) ids.push_back(unit.GetId());
  return ids;
}

// Compares the camp's level with the one that the unit's level 1 row asks for. False without a
// camp or a row.
bool UnitManager::IsUnlock(std::int32_t unitId) const {
  const auto camp = Buildings().GetOwnBuilding(BuildingType::BirdCamp);
  const auto row = UnitRows().GetUnitUpgrade(unitId, 1);
  return camp && row && camp->Level >= row->GetBuildingLevel();
}

double UnitManager::GetUnitCoolTime(std::int32_t unitId) const {
  const auto coolTime = coolTimes_.find(unitId);
  return coolTime == coolTimes_.end() ? 0 : coolTime->second;
}

// Passed to the queue wherever it has to work out times, so that they all rest on the same
// duration for a batch.
std::int64_t UnitManager::GetSummonSeconds(const Proto_UnitMake& batch) { return SecondsFor(batch); }

// Prices only the batch in slot 0, the one that Complete finishes.
std::int32_t UnitManager::GetCompletePrice() const {
  const Proto_UnitMake* batch = GetUnitMakeInfo(0);
  return batch ? FinishPriceOf(*batch, Timer::Now()) : 0;
}

// A start time of 0 marks an empty slot. SetUnitMake keeps to this by never storing such a batch.
bool UnitManager::IsEmptySlot(std::int32_t slot) const { return GetStartTime(slot) == 0; }

// Returns -1 if there is no camp or no free slot within the camp's slot count.
std::int32_t UnitManager::GetEmptySlot() const {
  const auto camp = Buildings().GetOwnBuilding(BuildingType::BirdCamp);
  return camp ? queue_.FindEmptySlot(camp->SlotCount).value_or(-1) : -1;
}

std::int64_t UnitManager::GetStartTime(std::int32_t slot) const {
  const Proto_UnitMake* batch = queue_.At(slot);
  return batch ? batch->StartTime : 0;
}

std::int32_t UnitManager::GetAmount(std::int32_t slot) const {
  const Proto_UnitMake* batch = queue_.At(slot);
  return batch ? batch->Amount : 0;
}

std::int32_t UnitManager::GetUnitId(std::int32_t slot) const {
  const Proto_UnitMake* batch = queue_.At(slot);
  return batch ? batch->UnitId : 0;
}

// Does nothing if the unit has no record, its level has no row, or the slot is out of range. The
// caller chooses a free slot and makes sure that the player can pay.
void UnitManager::AddUnitMake(std::int32_t slot, std::int32_t unitId) {
  const Unit* unit = GetUnit(unitId);
  const auto row = unit ? UnitRows().GetUnitUpgrade(unitId, unit->GetLevel()) : nullptr;
  if (!row || slot < 0 || slot >= Queue::Slots) return;

  UnitMakeAddRequest request;
  Proto_UnitMake& batch = request.UnitMake;
  batch.SlotNo = static_cast<std::uint8_t>(slot);
  batch.UnitId = unitId;
  batch.UnitLevel = unit->GetLevel();
  batch.Amount = row->GetUnitMakingCount();
  // The queue works out the start from the slot, the current time and the batches' durations.
  batch.StartTime = static_cast<std::int32_t>(queue_.StartTimeFor(slot, Timer::Now(), GetSummonSeconds));
  SetUnitMake(batch);
  Report(request);
  // The price is for one unit. It is widened before multiplying, because 50000 gold for each of
  // 50000 units would be 2500000000, too much for 32 bits.
  Self().DecreaseGoods(Currency::Gold, std::int64_t{row->GetProducePrice()} * batch.Amount);
}

void UnitManager::SetUnitMake(const Proto_UnitMake& batch) {
  if (batch.StartTime == 0) return;  // an empty slot
  queue_.Set(batch);
  UpdateProcessCount();
}

// A gem value of 0 means that the time ran out; any other value is the price for finishing early.
// Only the paid way needs space up front, because it adds the units right here.
void UnitManager::Complete(std::int32_t gem, std::int32_t makeTime, std::int32_t startTime, bool addUnit) {
  if (gem != 0 && GetUnitInventoryEmptySpace() < GetAmount(0)) {
    Game().Host().ShowNotEnoughInventorySpace(InventoryType::Unit, {});
    return;
  }
  // The batch is taken out of the queue here, so the steps below use this result and not slot 0,
  // which may already hold the next batch.
  const auto batch = gem == 0 ? queue_.Finish() : queue_.FinishEarly(makeTime, GetSummonSeconds);
  if (!batch) return;
  RequestUnitMakeComplete(gem, makeTime, startTime);
  UpdateProcessCount();

  if (gem != 0) {
    if (addUnit) AddUnit(batch->UnitId, batch->Amount, true);
    // Finishing is free until this quest check passes; RequestUnitMakeComplete then reports 0 gems
    // to match.
    if (Quests().TutorialCompleted_10018()) Self().DecreaseGoods(Currency::Gem, gem);
    History().IncreaseActionCount(ActionTypes::BirdCount_UnitId, batch->UnitId, batch->Amount);
    History().IncreaseActionCount(ActionTypes::BirdCount_All, -1, batch->Amount);
  } else {
    // Units finished by time aren't added here. The record and the callback pass them on.
    Proto_UnitComplete record;
    record.SlotNo = batch->SlotNo;
    record.UnitId = batch->UnitId;
    record.Amount = batch->Amount;
    SetUnitComplete(record);
    completeCallback_(batch->Amount, batch->UnitId);
  }
  // The callback is cleared before it runs, so it fires once, and one that is set while it runs is
  // kept.
  std::exchange(summonBirdCompleteCallback_, {})(gem == 0 ? DoneByTime : DoneByGems);
  if (Game().IsMyVillage()) completeUpdateCallback_();
}

// The two requests are different types with the same time fields, so a generic lambda fills in and
// reports either one.
void UnitManager::RequestUnitMakeComplete(std::int32_t gem, std::int32_t makeTime, std::int32_t startTime) const {
  const auto report = [&](auto request) {
    request.CompleteTime = makeTime;
    request.StartTime = startTime;
    Report(request);
  };
  if (gem == 0) return report(UnitCompleteAddRequest());
  UnitMakeCompleteGemRequest request;
  request.Gem = Quests().TutorialCompleted_10018() ? gem : 0;
  report(request);
}

void UnitManager::SetUnitComplete(const Proto_UnitComplete& record) {
  completed_.push_back(std::make_shared<Proto_UnitComplete>(record));
}

// Searches from the last slot down, so the first batch found is the one at the end of the queue.
// Returns the seconds left, not a point in time: an end at 1600 gives 600 at 1000. An empty queue
// gives 0.
std::int32_t UnitManager::GetLastUnitCompleteTime() const {
  for (std::int32_t slot = Queue::Slots - 1; slot >= 0; --slot)
    if (queue_.At(slot)) return static_cast<std::int32_t>(queue_.EndTimeOf(slot, GetSummonSeconds) - Timer::Now());
  return 0;
}

// Finishes at most one batch per call. In the player's own village the host can hold it back, and
// the batch is then tried again on the next call.
void UnitManager::Update() {
  if (!queue_.IsDone(Timer::Now(), GetSummonSeconds)) return;
  if (Game().IsMyVillage() && Game().IsVillage) {
    const auto camp = Buildings().GetOwnBuilding(BuildingType::BirdCamp);
    if (!camp || !Game().Host().CanFinishJob(camp->UniqueId)) return;
  }
  // The start time is read before Complete runs, while the batch is still in slot 0.
  Complete(0, static_cast<std::int32_t>(Timer::Now()), static_cast<std::int32_t>(GetStartTime(0)), true);
}

// Counts batches, not units: two batches of 5 show as 2.
void UnitManager::UpdateProcessCount() const {
  if (const auto camp = Buildings().GetOwnBuilding(BuildingType::BirdCamp)) camp->SetProcessCount(queue_.Count());
}

}  // namespace talvora
