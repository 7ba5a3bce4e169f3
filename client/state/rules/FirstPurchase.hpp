#pragma once

#include <cstdint>

namespace talvora {

// Adds the bonus for a player's first purchase with money, rounded up.
inline std::int64_t WithFirstPurchaseBonus(std::int64_t count, std::int64_t percent) {
  return count + (count * percent + 99) / 100;
}

}  // namespace talvora
