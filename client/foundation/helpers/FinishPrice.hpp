#pragma once

#include <algorithm>
#include <cstdint>

namespace talvora {

// Gems for finishing a work at once: the share of the whole price that is left of its seconds, but at least `least`.
inline std::int32_t FinishPrice(std::int64_t whole, std::int64_t left, std::int64_t total, std::int32_t least = 1) {
  // Never more than all of it, though a clock that lags may say so.
  const std::int64_t price = total > 0 ? (whole * std::min(left, total) + total - 1) / total : whole;
  return std::max(static_cast<std::int32_t>(price), least);
}

}  // namespace talvora
