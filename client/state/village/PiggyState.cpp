/*
 * Keeps the player's piggies: a Store of counts for each kind, a record of level and experience
 * for each piggy id, and the babies that are growing up. The id's master data row decides which
 * store is used, and calls that change counts ignore an id that has no storable kind. Count
 * changes end in NotifyChanged, which refreshes the camp building and then emits OnChangePiggies.
 * Piggies from AddPiggyAsync stay pending until they are committed. Growth needs regular calls to
 * Update, which notes finished babies in grown_, until Complete drops them.
 */
#include "client/state/village/PiggyState.hpp"

#include <algorithm>

#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/protocol/messages/gameplay/Piggies.hpp"
#include "client/state/Ask.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/rules/Numbering.hpp"
#include "client/state/rules/Production.hpp"
#include "client/state/rules/Requirements.hpp"
#include "client/state/village/BuildingState.hpp"

namespace talvora {
namespace {

// The kinds that have a store. Totals loop over this list and KindOf rejects any other kind, so a
// new kind needs an entry here as well as a branch in StoreOf and GetPiggyInventorySize.
constexpr std::array Kinds{PiggyType::BABY, PiggyType::COLLECT, PiggyType::MAKE};

// Empty if the piggy is unknown, or if no inventory stores its type.
std::optional<PiggyType> KindOf(std::int32_t id) {
  const auto piggy = PiggyRows().GetPiggy(id);
  if (!piggy || std::find(Kinds.begin(), Kinds.end(), piggy->PiggyType) == Kinds.end()) return {};
  return piggy->PiggyType;
}

// The returned function captures the level-up id by value, so it can outlive the row. It gives 0
// for a level without a row, which IsMaxLevel takes to mean that there is no further level.
RequiredExp RequiredExpFor(std::int32_t id) {
  const auto piggy = PiggyRows().GetPiggy(id);
  return [levelUpId = piggy ? std::int32_t{piggy->LevelUpId} : 0](std::int32_t level) -> std::int64_t {
    const auto row = PiggyRows().GetPiggyLevelup(levelUpId, level);
    return row ? row->GetNeedExp() : 0;
  };
}

}  // namespace

PiggyState::PiggyState() : piggies_(std::make_unique<PiggyManager>()) {}
PiggyState::~PiggyState() = default;

// The new manager has its own OnChangePiggies, so listeners of the old one must connect again.
void PiggyState::ResetPiggies() { piggies_ = std::make_unique<PiggyManager>(); }

using Piggy = PiggyState::Piggy;
using PiggyManager = PiggyState::PiggyManager;

// Levels start at 1, so a record with level 0 becomes level 1.
Piggy::Piggy(const Proto_Piggy& record) : Id(record.PiggyId), growth_{std::max(record.Level, 1), record.Exp} {}

std::int64_t Piggy::GetAmount() const { return Piggies().GetPiggyCount(Id, true); }

// An id without a storable kind counts as Baby.
Piggy::InventoryType Piggy::GetInventoryType() const {
  const auto kind = KindOf(Id);
  if (kind == PiggyType::MAKE) return InventoryType::Make;
  return kind == PiggyType::COLLECT ? InventoryType::Collect : InventoryType::Baby;
}

bool Piggy::IsMaxLevel() const { return RequiredExpFor(Id)(growth_.Level) == 0; }

// The action is counted only when a level is gained, not for each gain of experience.
bool Piggy::IncreaseExp(std::int32_t exp) {
  if (!AddPiggyExp(growth_, exp, RequiredExpFor(Id))) return false;
  History().IncreaseActionCount(GameEventSystem::ActionTypes::PiggyLevelUpCount_All, -1, 1);
  return true;
}

// Const, yet it returns a store that can be changed; this is why the stores are mutable. Types
// other than MAKE and COLLECT fall through to the babies, so callers with an id check it with
// KindOf first.
Store& PiggyManager::StoreOf(PiggyType type) const {
  if (type == PiggyType::MAKE) return makers_;
  return type == PiggyType::COLLECT ? collectors_ : babies_;
}

// The sizes come from the camp's current upgrade row. Without a camp the size is 0.
std::int64_t PiggyManager::GetPiggyInventorySize(PiggyType type) const {
  const auto camp = Buildings().GetOwnUpgrade(BuildingType::PiggyCamp);
  if (!camp) return 0;
  if (type == PiggyType::MAKE) return camp->Ability03;
  return type == PiggyType::COLLECT ? camp->Ability02 : camp->Ability01;
}

// Growing babies count whether or not pending ones are left out, and they keep counting after they
// are grown, until Complete removes them. With 4 held, 2 pending and 3 growing, the result is 9,
// or 7 without pending.
std::int64_t PiggyManager::GetPiggyTotalCount(PiggyType type, bool exceptPending) const {
  const Store& store = StoreOf(type);
  return (exceptPending ? store.Held.GetTotalCount() : store.GetTotalCount()) +
         (type == PiggyType::BABY ? GetGrowPiggyCount() : 0);
}

std::int64_t PiggyManager::GetPiggyTotalCount(bool exceptPending) const {
  std::int64_t total = 0;
  for (const PiggyType kind : Kinds) total += GetPiggyTotalCount(kind, exceptPending);
  return total;
}

// Growing babies are in both totals, so they cancel out and only the pending piggies remain.
std::int64_t PiggyManager::GetPiggyPendingCount() const { return GetPiggyTotalCount(false) - GetPiggyTotalCount(true); }

std::int64_t PiggyManager::GetPiggyTotalInventorySize() const {
  std::int64_t total = 0;
  for (const PiggyType kind : Kinds) total += GetPiggyInventorySize(kind);
  return total;
}

std::int64_t PiggyManager::GetPiggyCount(std::int32_t id, bool exceptPending) const {
  const auto kind = KindOf(id);
  if (!kind) return 0;
  return exceptPending ? StoreOf(*kind).Held.GetCount(id) : StoreOf(*kind).GetCount(id);
}

// The count includes pending piggies and growing babies, so these use up space before they reach
// the inventory.
std::int64_t PiggyManager::RoomFor(PiggyType type, bool isCheckOver) const {
  return isCheckOver ? Store::RoomUnlessFull(GetPiggyInventorySize(type), GetPiggyTotalCount(type)) : Store::Unlimited;
}

// A count of 0 is a valid call: it creates the record but changes no store and emits nothing.
void PiggyManager::AddPiggy(std::int32_t id, std::int64_t count, bool isCheckOver) {
  const auto kind = KindOf(id);
  if (!kind) return;
  const std::int64_t taken = StoreOf(*kind).Add(id, count, RoomFor(*kind, isCheckOver));
  if (taken > 0 || count == 0) GetOrCreateRecord(id);
  if (taken > 0) NotifyChanged();
}

// Only reserves. The record is created on commit, so GetPiggyCounts doesn't list a new piggy
// before then.
std::int64_t PiggyManager::AddPiggyAsync(std::int32_t id, std::int64_t count, bool isCheckOver) {
  const auto kind = KindOf(id);
  if (!kind || count <= 0) return 0;
  const std::int64_t taken = StoreOf(*kind).Reserve(id, count, RoomFor(*kind, isCheckOver));
  if (taken > 0) NotifyChanged();
  return taken;
}

void PiggyManager::PendingPiggyToInventory(std::int32_t id, std::int64_t count) {
  const auto kind = KindOf(id);
  if (!kind || StoreOf(*kind).Commit(id, count) == 0) return;
  GetOrCreateRecord(id);
  NotifyChanged();
}

// Loops over a copy of the id list, because each commit changes the pending store while the loop
// runs.
void PiggyManager::PendingPiggyAllToInventory() {
  for (const PiggyType kind : Kinds)
    for (const std::int32_t id : std::vector(StoreOf(kind).Pending.GetIdList()))
      PendingPiggyToInventory(id, StoreOf(kind).Pending.GetCount(id));
}

void PiggyManager::RemovePiggy(std::int32_t id, std::int64_t count) {
  const auto kind = KindOf(id);
  if (kind && StoreOf(*kind).Held.Remove(id, count) > 0) NotifyChanged();
}

// Overwrites the held count without a check for space, and leaves pending piggies as they are.
void PiggyManager::SetPiggy(std::int32_t id, std::int64_t count) {
  const auto kind = KindOf(id);
  if (!kind) return;
  GetOrCreateRecord(id);
  StoreOf(*kind).Held.SetCount(id, count);
  NotifyChanged();
}

// An existing record keeps its level and experience, because try_emplace doesn't replace it.
Piggy& PiggyManager::GetOrCreateRecord(std::int32_t id) {
  Proto_Piggy record;
  record.PiggyId = id;
  return piggies_.try_emplace(id, record).first->second;
}

// The level is checked only while there is no record; a piggy that already has one is returned at
// once.
Piggy* PiggyManager::GetPiggy(std::int32_t id) {
  const auto known = piggies_.find(id);
  if (known != piggies_.end()) return &known->second;
  if (!PiggyRows().GetPiggy(id) || Self().Level() < PlayerLevelForPiggy(id)) return nullptr;
  AddPiggy(id, 0, true);
  return &GetOrCreateRecord(id);
}

Piggy* PiggyManager::GetPiggyByItemGroupId(ItemGroupKind itemGroupId) {
  const auto piggy = PiggyRows().GetPiggyByItemGroupId(itemGroupId);
  return piggy ? GetPiggy(piggy->Id) : nullptr;
}

std::map<std::int32_t, std::int32_t> PiggyManager::GetPiggyCounts() const {
  std::map<std::int32_t, std::int32_t> counts;
  for (const auto& [id, piggy] : piggies_) counts[id] = static_cast<std::int32_t>(piggy.GetAmount());
  return counts;
}

// The amount is added to what is held, so a second call with the same record adds it again. The
// level must be set before the experience, since IncreaseExp may raise it.
void PiggyManager::SetPiggyData(const Proto_Piggy& record) {
  AddPiggy(record.PiggyId, record.Amount, false);
  Piggy& piggy = GetOrCreateRecord(record.PiggyId);
  piggy.SetLevel(std::max(record.Level, 1));
  piggy.IncreaseExp(record.Exp);
}

void PiggyManager::UpdatePiggyData(const Proto_Piggy& record) {
  Piggy& piggy = GetOrCreateRecord(record.PiggyId);
  piggy.SetLevel(std::max(record.Level, 1));
  piggy.SetExp(record.Exp);
}

// The end is the start plus the growth time: a start at 1000 with 600 seconds gives 1600. The new
// id is derived from the ids in growUps_.
void PiggyManager::AddPiggyGrowUp(std::int32_t piggyId, PiggyType type) {
  PiggyGrowUpRequest request;
  request.PiggyId = piggyId;
  request.StartTime = static_cast<std::int32_t>(Timer::GetUnixTime());
  request.Type = static_cast<std::uint8_t>(type);
  Report(request);

  const auto piggy = PiggyRows().GetPiggy(piggyId);
  Proto_PiggyGrowUp growUp;
  growUp.Id = NextUniqueId(growUps_, [](const auto& entry) { return entry.first; });
  growUp.PiggyId = piggyId;
  growUp.CompleteTime = request.StartTime + (piggy ? std::int32_t{piggy->GrowthTime} : 0);
  growUp.Type = request.Type;
  AddPiggyGrowUp(growUp);
}

void PiggyManager::AddPiggyGrowUp(const Proto_PiggyGrowUp& growUp) {
  growUps_.try_emplace(growUp.Id, growUp);
  UpdateCampCounts();
}

// Both lists are replaced together, because grown_ may only hold ids from growUps_. The next
// Update finds again those that are already finished.
void PiggyManager::SetPiggyGrowUp(const std::vector<Proto_PiggyGrowUp>& growUps) {
  growUps_.clear();
  grown_.clear();
  for (const Proto_PiggyGrowUp& growUp : growUps) growUps_.try_emplace(growUp.Id, growUp);
  UpdateCampCounts();
}

const Proto_PiggyGrowUp* PiggyManager::GetPiggyGrowUp(std::int32_t growId) const {
  const auto growUp = growUps_.find(growId);
  return growUp == growUps_.end() ? nullptr : &growUp->second;
}

std::vector<Proto_PiggyGrowUp> PiggyManager::GetPiggyGrowUpList() const {
  std::vector<Proto_PiggyGrowUp> list;
  for (const auto& [id, growUp] : growUps_) list.push_back(growUp);
  return list;
}

std::vector<std::int32_t> PiggyManager::GetPiggyGrowUpIdList() const {
  std::vector<std::int32_t> ids;
  for (const auto& [id, growUp] : growUps_) ids.push_back(id);
  return ids;
}

// Also 0 if the growth or its master data is not found.
std::int32_t PiggyManager::GetCompletePrice(std::int32_t growId) const {
  const Proto_PiggyGrowUp* growUp = GetPiggyGrowUp(growId);
  const auto piggy = growUp ? PiggyRows().GetPiggy(growUp->PiggyId) : nullptr;
  const std::int64_t remaining = growUp ? growUp->CompleteTime - static_cast<std::int64_t>(Timer::GetUnixTime()) : 0;
  return piggy && remaining > 0 ? FinishPrice(piggy->ImmediateCommitPrice, remaining, piggy->GrowthTime) : 0;
}

// Only ends the growth; the caller has to add the grown piggy. The id must leave both lists, or
// the camp's counts would be wrong.
void PiggyManager::Complete(std::int32_t growId) {
  growUps_.erase(growId);
  std::erase(grown_, growId);
  NotifyChanged();
}

// A growth that ends at 1600 is noted from 1601 on. The search in grown_ keeps an id from being
// added on every call.
void PiggyManager::Update() {
  const auto now = static_cast<std::int64_t>(Timer::GetUnixTime());
  const std::size_t before = grown_.size();
  for (const auto& [id, growUp] : growUps_)
    if (now > growUp.CompleteTime && std::find(grown_.begin(), grown_.end(), id) == grown_.end()) grown_.push_back(id);
  if (grown_.size() != before) UpdateCampCounts();
}

// The camp is updated first, so listeners already see its new counts.
void PiggyManager::NotifyChanged() {
  UpdateCampCounts();
  OnChangePiggies(GetPiggyTotalCount(true));
}

// Grown babies move from the running count to the complete count, which also includes held babies.
// With 3 growths, 1 of them grown, and 4 held babies, the camp shows 2 running and 5 complete.
void PiggyManager::UpdateCampCounts() const {
  const auto camp = Buildings().GetOwnBuilding(BuildingType::PiggyCamp);
  if (!camp) return;
  const auto grown = static_cast<std::int32_t>(grown_.size());
  camp->SetProcessCount(static_cast<std::int32_t>(growUps_.size()) - grown);
  camp->SetProcessCompleteCount(grown + static_cast<std::int32_t>(babies_.Held.GetTotalCount()));
}

}  // namespace talvora
