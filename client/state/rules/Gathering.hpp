#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "client/masterdata/Currency.hpp"
#include "client/masterdata/Rewards.hpp"
#include "client/state/rules/CartCargo.hpp"

namespace talvora {

// How long a piggy works on a resource. `workingTime` is the percentage that is left at its level, `speedUp` the one
// that its cart saves.
std::int64_t GatherSeconds(std::int32_t baseSeconds, std::int32_t workingTime, std::int32_t speedUp);

// The percentage that a cart of that row saves.
std::int32_t GatherSpeedUp(std::int32_t cartMasterId);

// Where aboard a rare find goes. Unlike other rewards, one that can be used up takes no place: it is his at once.
std::optional<CartCargo::LoadedType> RareFindCargo(RewardType type, std::int32_t id);

// The places in a cart that one finished work takes. Its piggy is among the piggies.
struct GatherYield {
  std::int64_t Items = 0, BabyPiggies = 0, Units = 0, Piggies = 1;

  std::int64_t& Of(CartCargo::LoadedType type);
};

// The places that are still free in a cart, counted like its CartPlaces.
struct FreePlaces {
  std::int64_t Workers = 0, Units = 0, Piggies = 0, Gains = 0;

  static FreePlaces In(const CartCargo& cargo, const CartPlaces& places);
  // For one kind of load. Below 0 where birds or piggies are over their own number.
  std::int64_t For(CartCargo::LoadedType type) const;
  // What has no place; none where all of it fits.
  std::optional<CartCargo::LoadedType> Lacking(const GatherYield& yield) const;
  void Take(const GatherYield& yield);
};

// Which of these the whistle calls back, by index: in their order, each that still fits.
std::vector<std::size_t> WhistleList(std::span<const GatherYield> finished, FreePlaces room);

// Strength or hit points of a monster: `factor` is in thousandths for each level.
std::int32_t MonsterStat(std::int32_t base, std::int32_t factor, std::int32_t level);

// Every object on a map carries the map's id in its own.
constexpr std::int32_t MapIdOf(std::int64_t objectUniqueId) {
  return static_cast<std::int32_t>(objectUniqueId / 1'000'000'000'000'000);
}

}  // namespace talvora
