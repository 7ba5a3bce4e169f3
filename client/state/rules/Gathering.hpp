#pragma once

#include <cstdint>

namespace talvora {

// How long a piggy works on a resource. `workingTime` is the percentage that is left at its level, `speedUp` the one
// that its cart saves.
std::int64_t GatherSeconds(std::int32_t baseSeconds, std::int32_t workingTime, std::int32_t speedUp);

// Strength or hit points of a monster: `factor` is in thousandths for each level.
std::int32_t MonsterStat(std::int32_t base, std::int32_t factor, std::int32_t level);

// Every object on a map carries the map's id in its own.
constexpr std::int32_t MapIdOf(std::int64_t objectUniqueId) {
  return static_cast<std::int32_t>(objectUniqueId / 1'000'000'000'000'000);
}

}  // namespace talvora
