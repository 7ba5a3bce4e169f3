#pragma once

#include <cstdint>
#include <string>

namespace talvora {

inline constexpr std::int32_t LastPlaceWithMedal = 3;
inline std::string MedalOf(std::int32_t place) { return "Ranking_Icon_R" + std::to_string(place); }

// A rank as a percentage of the ranking's size. 0 if the ranking is empty.
inline float TopPercent(std::int32_t place, std::int32_t size) {
  return size > 0 ? static_cast<float>(place) / static_cast<float>(size) * 100 : 0;
}

}  // namespace talvora
