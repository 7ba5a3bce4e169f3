/*
 * Adds, reserves, removes and counts items in three stores, one for each sort. An item id is first
 * mapped to its sort through the master data, then StoreOf picks the store, RoomFor sets how much
 * it may take, and NotifyChanged raises the signal of that sort. Reserved items wait in the
 * store's pending part until they are committed, and the signals report only the held part.
 */
#include "client/state/village/InventoryState.hpp"

#include <optional>

#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/state/village/BuildingState.hpp"

namespace talvora {
namespace {

using Sort = ItemSort;
using GroupId = ItemGroupKind;

std::optional<Sort> SortOf(std::int32_t itemId) {
  const auto item = ItemRows().GetItem(itemId);
  // Min is a valid sort, Max is not. Callers treat an empty result as an unknown item and change
  // nothing.
  if (!item || item->GetSort() < Sort::Min || item->GetSort() >= Sort::Max) return {};
  return item->GetSort();
}

GroupId GroupOf(std::int32_t itemId) {
  const auto item = ItemRows().GetItem(itemId);
  return item ? item->GetGroupId() : GroupId::None;
}

std::int64_t LimitOf(std::int32_t itemId) {
  const auto item = ItemRows().GetItem(itemId);
  return item ? item->GetLimit() : 0;
}

std::int64_t ExpireTimeOf(std::int32_t itemId, std::int64_t time) {
  // An explicit time is kept. Only AddItem and AddItemAsync come through here, so
  // AddDisposableItem with time 0 stores 0 even for a one-day item.
  if (time != 0 || GroupOf(itemId) != GroupId::OneDayItem) return time;
  const DateTime midnight = Timer::GetLocalToday() + std::chrono::days(1);
  return static_cast<std::int64_t>(Timer::ConvertLocalDateTimeToUnixTime(midnight));
}

}  // namespace

InventoryState::InventoryState() : items_(std::make_unique<InventoryManager>()) {}
InventoryState::~InventoryState() = default;

// Destroys the old manager with its stores, factory queues and signal subscriptions, so listeners
// have to subscribe again.
void InventoryState::ResetItems() { items_ = std::make_unique<InventoryManager>(); }

using InventoryManager = InventoryState::InventoryManager;

Store& InventoryManager::StoreOf(Sort sort) const {
  if (sort == Sort::Material) return materials_;
  if (sort == Sort::Product) return products_;
  // Expired items are dropped on each access, before anything is counted or added. This is why the
  // stores are mutable.
  disposables_.Held.RemoveExpired(static_cast<std::int64_t>(Timer::GetUnixTime()));
  return disposables_;
}

std::int64_t InventoryManager::GetTotalItemCount(Sort sort, bool exceptPending) const {
  const Store& store = StoreOf(sort);
  return exceptPending ? store.Held.GetTotalCount() : store.GetTotalCount();
}

std::int64_t InventoryManager::GetItemInventorySize(Sort sort) const {
  if (sort == Sort::Disposable) return 0;
  const auto storage =
      Buildings().GetOwnUpgrade(sort == Sort::Material ? BuildingType::MaterialStorage : BuildingType::ItemStorage);
  return storage ? storage->Ability01 : 0;
}

std::int64_t InventoryManager::GetDisposableItemInventoryEmptySpace(std::int32_t itemId) const {
  // With a limit of 50, 30 of one item and 15 of another leave 5 for either of them.
  return LimitOf(itemId) - GetTotalItemCount(Sort::Disposable);
}

std::int64_t InventoryManager::GetItemInventoryEmptySpace(std::int32_t itemId) const {
  const auto sort = SortOf(itemId);
  if (!sort) return 0;
  return *sort == Sort::Disposable ? GetDisposableItemInventoryEmptySpace(itemId) : EmptySpace(*sort);
}

std::int64_t InventoryManager::RoomFor(Sort sort, std::int32_t itemId, bool isCheckOver) const {
  if (sort != Sort::Disposable)
    return isCheckOver ? Store::FreeRoom(GetItemInventorySize(sort), GetTotalItemCount(sort)) : Store::Unlimited;
  // Tickets keep their limit even when the caller turns the check off.
  if (!isCheckOver && GroupOf(itemId) != GroupId::Ticket) return Store::Unlimited;
  // The total of all disposable items only decides whether anything may be added. The amount then
  // follows from the limit and this item's own count: with a limit of 50, a total of 45 and 10 of
  // this item, FreeRoom gets 50 and 10.
  if (GetDisposableItemInventoryEmptySpace(itemId) < 1) return 0;
  return Store::FreeRoom(LimitOf(itemId), StoreOf(sort).GetCount(itemId));
}

// If only some of the items fit, adds those without calling NotifyChanged.
void InventoryManager::Add(Sort sort, std::int32_t itemId, std::int64_t count, std::int64_t time, bool isCheckOver) {
  const std::int64_t taken = StoreOf(sort).Add(itemId, count, RoomFor(sort, itemId, isCheckOver), time);
  if (taken > 0 && taken == count) NotifyChanged(sort);
}

void InventoryManager::AddItem(std::int32_t itemId, std::int64_t count, std::int64_t time, bool isCheckOver) {
  if (const auto sort = SortOf(itemId)) Add(*sort, itemId, count, ExpireTimeOf(itemId, time), isCheckOver);
}

std::int64_t InventoryManager::AddItemAsync(std::int32_t itemId, std::int64_t count, std::int64_t time,
                                            bool isCheckOver) {
  const auto sort = SortOf(itemId);
  if (!sort) return 0;
  const std::int64_t taken =
      StoreOf(*sort).Reserve(itemId, count, RoomFor(*sort, itemId, isCheckOver), ExpireTimeOf(itemId, time));
  // The signal carries the held total, so the reserved items show up in it only after they are
  // committed.
  if (taken > 0 && taken == count) NotifyChanged(*sort);
  return taken;
}

void InventoryManager::PendingItemToInventory(std::int32_t itemId, std::int64_t count) {
  const auto sort = SortOf(itemId);
  if (sort && StoreOf(*sort).Commit(itemId, count) > 0) NotifyChanged(*sort);
}

void InventoryManager::PendingItemAllToInventory() {
  for (const Sort sort : {Sort::Disposable, Sort::Material, Sort::Product}) {
    // Skips sorts with nothing pending, so that their listeners aren't called.
    if (StoreOf(sort).Pending.GetIdList().empty()) continue;
    StoreOf(sort).CommitAll();
    NotifyChanged(sort);
  }
}

std::int64_t InventoryManager::RemoveItem(std::int32_t itemId, std::int64_t count) {
  const auto sort = SortOf(itemId);
  if (!sort) return 0;
  if (StoreOf(*sort).Held.Remove(itemId, count) > 0) NotifyChanged(*sort);
  // Read after the signal, so the result includes changes that listeners made.
  return StoreOf(*sort).Held.GetCount(itemId);
}

std::int64_t InventoryManager::GetItemCount(std::int32_t itemId) const {
  const auto sort = SortOf(itemId);
  return sort ? StoreOf(*sort).Held.GetCount(itemId) : 0;
}

void InventoryManager::SetDisposableItem(std::int32_t itemId, std::int64_t count, std::int64_t time) {
  const std::int64_t limit = LimitOf(itemId);
  // A negative limit means no limit. With a limit of 99, a count of 120 is stored as 99 and raises
  // no signal, and neither does a count of 0.
  const bool fits = limit < 0 || count <= limit;
  StoreOf(Sort::Disposable).Held.SetCount(itemId, fits ? count : limit, time);
  if (fits && count > 0) NotifyChanged(Sort::Disposable);
}

void InventoryManager::NotifyChanged(Sort sort) {
  auto& signal = sort == Sort::Material  ? OnChangeMaterial
                 : sort == Sort::Product ? OnChangeProduct
                                         : OnChangeDisposable;
  signal(StoreOf(sort).Held.GetTotalCount());
}

}  // namespace talvora
