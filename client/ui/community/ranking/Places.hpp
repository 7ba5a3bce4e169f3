#pragma once

#include <cstdint>
#include <string>

namespace talvora {

inline constexpr std::int32_t LastPlaceWithMedal = 3;
inline std::string MedalOf(std::int32_t place) { return "Ranking_Icon_R" + std::to_string(place); }

// Among the best how many percent a place is; 0 in an empty ranking.
inline float TopPercent(std::int32_t place, std::int32_t size) {
  return size > 0 ? static_cast<float>(place) / static_cast<float>(size) * 100 : 0;
}

}  // namespace talvora
