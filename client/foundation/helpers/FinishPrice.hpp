#pragma once

#include <algorithm>
#include <cstdint>

namespace talvora {

// Returns the price in gems of finishing a task immediately: the full price in proportion to the remaining seconds, but
// at least `minPrice`.
inline std::int32_t FinishPrice(std::int64_t fullPrice, std::int64_t secondsLeft, std::int64_t totalSeconds,
                                std::int32_t minPrice = 1) {
  // Never more than the full price, even if the clock lags and `secondsLeft` exceeds `totalSeconds`.
  const std::int64_t price = totalSeconds > 0
                                 ? (fullPrice * std::min(secondsLeft, totalSeconds) + totalSeconds - 1) / totalSeconds
                                 : fullPrice;
  return std::max(static_cast<std::int32_t>(price), minPrice);
}

}  // namespace talvora
