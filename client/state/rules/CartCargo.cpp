/*
 * Keeps count of what a cart carries, in one store per type of cargo, each with a held and a
 * pending part. Cargo is either added directly or reserved first and committed on arrival. Birds
 * and piggies share the worker seats, while items and baby piggies share the cargo room, so the
 * free room of one type depends on its partner. CargoTypeOf decides which store a reward belongs
 * in.
 */
#include "client/state/rules/CartCargo.hpp"

#include <algorithm>
#include <cmath>

#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"

namespace talvora {

using enum CartCargo::LoadedType;

CartCargo::Counts CartCargo::GetLoaded(LoadedType type) const {
  Counts loaded;
  for (const std::int32_t id : StoreOf(type).Held.GetIdList()) loaded.emplace_back(id, GetCount(type, id));
  if (type == Unit || type == Piggy) std::ranges::sort(loaded);
  return loaded;
}

// With the ids 3, 7 and 9 loaded, index 1 gives 7, and both 5 and -1 give 9.
std::int32_t CartCargo::GetIdAtIndex(LoadedType type, std::int32_t index) const {
  std::vector<std::int32_t> ids = StoreOf(type).Held.GetIdList();
  if (ids.empty()) return 0;
  std::ranges::sort(ids);
  return index >= 0 && index < std::ssize(ids) ? ids[index] : ids.back();
}

// The id needn't be loaded: among 3, 7 and 9, the index of 8 is 2.
std::int32_t CartCargo::GetIndex(LoadedType type, std::int32_t id) const {
  return static_cast<std::int32_t>(
      std::ranges::count_if(StoreOf(type).Held.GetIdList(), [id](std::int32_t loaded) { return loaded < id; }));
}

std::int64_t CartCargo::GetEmptySpace(LoadedType type, const CartCapacity& capacity) const {
  switch (type) {
    case Unit:
      // The tighter limit wins. With 5 places for birds, 8 seats, 3 birds and 4 piggies, the bird
      // limit leaves 2 but the seats leave 1.
      return std::min(capacity.Units - StoreOf(Unit).GetTotalCount(), GetEmptyWorkerSpace(capacity));
    case Piggy:
      return std::min(capacity.Piggies - StoreOf(Piggy).GetTotalCount(), GetEmptyWorkerSpace(capacity));
    default:
      return GetEmptyCargoSpace(capacity);
  }
}

std::int64_t CartCargo::GetEmptyWorkerSpace(const CartCapacity& capacity) const {
  return Store::FreeRoom(capacity.Workers, StoreOf(Unit).GetTotalCount() + StoreOf(Piggy).GetTotalCount());
}

std::int64_t CartCargo::GetEmptyCargoSpace(const CartCapacity& capacity) const {
  return Store::FreeRoom(capacity.Cargo, StoreOf(Item).GetTotalCount() + StoreOf(BabyPiggy).GetTotalCount());
}

void CartCargo::SetCount(LoadedType type, std::int32_t id, std::int64_t count, std::int64_t room) {
  const std::int64_t before = GetCount(type, id);
  // Only the increase is compared with `room`, so a decrease still works in a full cart, where
  // `room` is 0.
  if (room < count - before) return;
  if (count > before)
    StoreOf(type).Add(id, count - before);
  else
    StoreOf(type).Held.Remove(id, before - count);
}

void CartCargo::Commit(LoadedType type, std::int32_t id, std::int64_t count) {
  // All or nothing: a count larger than what is pending commits no part of it.
  if (StoreOf(type).Pending.GetCount(id) >= count) StoreOf(type).Commit(id, count);
}

void CartCargo::Remove(LoadedType type, std::int32_t id, std::int64_t count) {
  // Looks at held cargo only, so what is still pending can't be removed here.
  if (GetCount(type, id) >= count) StoreOf(type).Held.Remove(id, count);
}

void CartCargo::CommitAll() {
  for (Store& store : stores_) store.CommitAll();
}

std::optional<CartCargo::LoadedType> CargoTypeOf(RewardType type, std::int32_t id) {
  switch (type) {
    case RewardType::PiggyDropTable:
    case RewardType::Piggy: {
      const auto piggy = PiggyRows().GetPiggy(id);
      // An id without a row counts as a baby piggy, and so takes cargo room instead of a seat.
      return piggy && piggy->PiggyType != PiggyType::BABY ? Piggy : BabyPiggy;
    }
    case RewardType::Item: {
      const auto item = ItemRows().GetItem(id);
      if (!item || item->GetGroupId() == ItemGroupKind::Ticket) return {};
      return Item;
    }
    case RewardType::Unit:
      return Unit;
    default:
      return {};
  }
}

std::int64_t MinAutoPlayCrew(float share, std::int32_t capacity) {
  // Rounds up, so that the share is really reached: half of 5 requires 3.
  return static_cast<std::int64_t>(std::ceil(share * static_cast<float>(capacity)));
}

}  // namespace talvora
