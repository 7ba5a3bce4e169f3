#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <utility>
#include <vector>

#include "client/masterdata/Currency.hpp"
#include "client/state/rules/Store.hpp"

namespace talvora {

// The capacity of a cart at its level.
struct CartCapacity {
  std::int32_t Workers = 0;  // for birds and piggies together
  std::int32_t Units = 0;    // for birds
  std::int32_t Piggies = 0;
  std::int32_t Cargo = 0;  // for items and baby piggies together
};

// The cargo of a cart. Pending cargo, which is still flying to the cart, also takes up room. Add() doesn't check
// whether there is enough room.
class CartCargo {
 public:
  // Numbered as in the server's cargo records.
  enum class LoadedType : std::int32_t { Item = 1, Piggy = 2, Unit = 3, BabyPiggy = 4, Max = 5, Min = 1 };

  std::int64_t GetCount(LoadedType type, std::int32_t id) const { return StoreOf(type).Held.GetCount(id); }
  std::int64_t GetTotalCount(LoadedType type) const { return StoreOf(type).Held.GetTotalCount(); }
  std::int64_t GetTotalPendingCount(LoadedType type) const { return StoreOf(type).Pending.GetTotalCount(); }
  // Ids and counts, without pending cargo. Birds and piggies are sorted by id. Items and baby piggies are in the order
  // in which they were added.
  using Counts = std::vector<std::pair<std::int32_t, std::int64_t>>;
  Counts GetLoaded(LoadedType type) const;
  // Sorts the loaded ids of this type, and returns the one at the index. Returns the highest id if the index is out of
  // range, or 0 if nothing is loaded.
  std::int32_t GetIdAtIndex(LoadedType type, std::int32_t index) const;
  // Returns the index of `id` among the sorted ids, which is the number of loaded ids below it.
  std::int32_t GetIndex(LoadedType type, std::int32_t id) const;

  // Return how much more fits into the cart. GetEmptySpace is negative if there are more birds or piggies than allowed.
  std::int64_t GetEmptySpace(LoadedType type, const CartCapacity& capacity) const;
  std::int64_t GetEmptyWorkerSpace(const CartCapacity& capacity) const;
  std::int64_t GetEmptyCargoSpace(const CartCapacity& capacity) const;

  // Does nothing if the count would increase by more than `room`.
  void SetCount(LoadedType type, std::int32_t id, std::int64_t count, std::int64_t room = Store::Unlimited);
  void Add(LoadedType type, std::int32_t id, std::int64_t count) { StoreOf(type).Add(id, count); }
  // Returns how many were reserved: at most `room`.
  std::int64_t Reserve(LoadedType type, std::int32_t id, std::int64_t count, std::int64_t room = Store::Unlimited) {
    return StoreOf(type).Reserve(id, count, room);
  }
  // Commit and Remove do nothing if there are fewer than `count`.
  void Commit(LoadedType type, std::int32_t id, std::int64_t count);
  void Remove(LoadedType type, std::int32_t id, std::int64_t count);
  void CommitAll();
  void Clear(LoadedType type) { StoreOf(type).Held = {}; }

 private:
  Store& StoreOf(LoadedType type) { return stores_.at(static_cast<std::size_t>(type) - 1); }
  const Store& StoreOf(LoadedType type) const { return stores_.at(static_cast<std::size_t>(type) - 1); }

  std::array<Store, 4> stores_;
};

// Returns the type of cargo that a reward becomes on a map. Empty if the player receives it immediately, such as money
// and tickets.
std::optional<CartCargo::LoadedType> CargoTypeOf(RewardType type, std::int32_t id);

// Returns how many birds and piggies a trip requires. `share` is the fraction of the capacity that must be filled.
std::int64_t MinAutoPlayCrew(float share, std::int32_t capacity);

}  // namespace talvora
