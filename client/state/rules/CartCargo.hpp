#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <utility>
#include <vector>

#include "client/masterdata/Currency.hpp"
#include "client/state/rules/Store.hpp"

namespace talvora {

// The places of a cart at its level.
struct CartPlaces {
  std::int32_t Workers = 0;  // for birds and piggies together
  std::int32_t Units = 0;    // for birds
  std::int32_t Piggies = 0;
  std::int32_t Gains = 0;  // for items and baby piggies together
};

// What a cart carries. Pending goods take up places, too. Only reservations are cut to the free places: what the server
// or a finished job puts in is there.
class CartCargo {
 public:
  // Numbered as in the server's cargo records.
  enum class LoadedType : std::int32_t { Item = 1, Piggy = 2, Unit = 3, BabyPiggy = 4, Max = 5, Min = 1 };

  std::int64_t GetCount(LoadedType type, std::int32_t id) const { return Of(type).Held.GetCount(id); }
  std::int64_t GetTotalCount(LoadedType type) const { return Of(type).Held.GetTotalCount(); }
  std::int64_t GetTotalPendingCount(LoadedType type) const { return Of(type).Pending.GetTotalCount(); }
  // Ids with their counts, without what is pending: the crew by ascending id, the gains in the order in which they
  // came.
  using Counts = std::vector<std::pair<std::int32_t, std::int64_t>>;
  Counts GetLoaded(LoadedType type) const;
  // For lists of the crew. The highest id for an index that there isn't; 0 if nothing is loaded.
  std::int32_t GetIdAtIndex(LoadedType type, std::int32_t index) const;
  // For an id that isn't loaded, the place that it would take.
  std::int32_t GetIndex(LoadedType type, std::int32_t id) const;

  // Negative where birds or piggies are over their own number.
  std::int64_t GetEmptySpace(LoadedType type, const CartPlaces& places) const;
  std::int64_t GetEmptyWorkerSpace(const CartPlaces& places) const;
  std::int64_t GetEmptyGainSpace(const CartPlaces& places) const;

  // No change if the count would rise by more than `room`.
  void SetCount(LoadedType type, std::int32_t id, std::int64_t count, std::int64_t room = Store::Unlimited);
  void Add(LoadedType type, std::int32_t id, std::int64_t count) { Of(type).Add(id, count); }
  // Returns what was taken.
  std::int64_t Reserve(LoadedType type, std::int32_t id, std::int64_t count, std::int64_t room = Store::Unlimited) {
    return Of(type).Reserve(id, count, room);
  }
  // Both do nothing if there is less than that.
  void Commit(LoadedType type, std::int32_t id, std::int64_t count);
  void Remove(LoadedType type, std::int32_t id, std::int64_t count);
  void CommitAll();
  void Clear(LoadedType type) { Of(type).Held = {}; }

 private:
  Store& Of(LoadedType type) { return stores_.at(static_cast<std::size_t>(type) - 1); }
  const Store& Of(LoadedType type) const { return stores_.at(static_cast<std::size_t>(type) - 1); }

  std::array<Store, 4> stores_;
};

// Where aboard a reward goes that he gets on a map. None for what is his from anywhere: money, tickets, and all that no
// cart carries.
std::optional<CartCargo::LoadedType> HoldFor(RewardType type, std::int32_t id);

// Birds and piggies together, for a trip by itself. `share` is the part of the places that they have to fill.
std::int64_t LeastAutoPlayCrew(float share, std::int32_t places);

}  // namespace talvora
