#pragma once

#include <algorithm>
#include <cstdint>

namespace talvora {

// Returns the price in gems of finishing a task immediately: the full price in proportion to the remaining seconds, but
// at least `least`.
inline std::int32_t FinishPrice(std::int64_t whole, std::int64_t left, std::int64_t total, std::int32_t least = 1) {
  // Never more than the full price, even if the clock lags and `left` exceeds `total`.
  const std::int64_t price = total > 0 ? (whole * std::min(left, total) + total - 1) / total : whole;
  return std::max(static_cast<std::int32_t>(price), least);
}

}  // namespace talvora
