#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "client/masterdata/Currency.hpp"
#include "client/masterdata/Rewards.hpp"
#include "client/state/rules/CartCargo.hpp"

namespace talvora {

// Returns how long a piggy works on a resource. `workingTime` is the piggy's time as a percentage of `baseSeconds`, and
// `speedUp` is the percentage that the cart saves.
std::int64_t GatherSeconds(std::int32_t baseSeconds, std::int32_t workingTime, std::int32_t speedUp);

// Returns the percentage of the gathering time that a cart saves.
std::int32_t GatherSpeedUp(std::int32_t cartMasterId);

// Returns the type of cargo that a rare find becomes. Empty if the player receives it immediately, such as money and
// disposable items.
std::optional<CartCargo::LoadedType> CargoTypeOfRareFind(RewardType type, std::int32_t id);

// The room that a piggy needs in the cart when it returns from work with its yield. `Piggies` includes the piggy
// itself.
struct GatherYield {
  std::int64_t Items = 0, BabyPiggies = 0, Units = 0, Piggies = 1;

  std::int64_t& CountOf(CartCargo::LoadedType type);
};

// Returns how many of the items must stay behind because even an empty cart couldn't hold them.
std::int64_t CountItemsLeftBehind(const GatherYield& yield, std::int32_t cartMasterId);

// The free space in a cart, with the same fields as CartCapacity.
struct FreeCapacity {
  std::int64_t Workers = 0, Units = 0, Piggies = 0, Cargo = 0;

  static FreeCapacity Calculate(const CartCargo& cargo, const CartCapacity& places);
  // The free room for one type of cargo. Negative if the cart has more birds or piggies than allowed.
  std::int64_t RoomFor(CartCargo::LoadedType type) const;
  // Returns the type of cargo that doesn't fit, or empty if everything fits.
  std::optional<CartCargo::LoadedType> FindTypeWithoutRoom(const GatherYield& yield) const;
  void Subtract(const GatherYield& yield);
};

// Selects the finished jobs whose piggies the whistle recalls. Checks them in order, and skips those whose yield
// doesn't fit into the cart. Returns their indexes.
std::vector<std::size_t> SelectForRecall(std::span<const GatherYield> finished, FreeCapacity room);

// Returns the strength or hit points of a monster. `factor` is the increase per level, in thousandths.
std::int32_t MonsterStat(std::int32_t base, std::int32_t factor, std::int32_t level);

// The unique id of an object on a map contains the map's id.
constexpr std::int32_t MapIdOf(std::int64_t objectUniqueId) {
  return static_cast<std::int32_t>(objectUniqueId / 1'000'000'000'000'000);
}

}  // namespace talvora
