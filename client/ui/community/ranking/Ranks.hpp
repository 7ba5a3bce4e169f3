#pragma once

#include <cstdint>
#include <string>

namespace talvora {

inline constexpr std::int32_t LastRankWithMedal = 3;
inline std::string MedalSpriteOf(std::int32_t rank) { return "Ranking_Icon_R" + std::to_string(rank); }

// A rank as a percentage of the ranking's size. 0 if the ranking is empty.
inline float TopPercent(std::int32_t rank, std::int32_t size) {
  return size > 0 ? static_cast<float>(rank) / static_cast<float>(size) * 100 : 0;
}

}  // namespace talvora
