#pragma once

#include <cstdint>

namespace talvora {

// What a product with a first-purchase bonus brings to a player who has never paid before. The bonus is rounded up.
inline std::int64_t WithFirstPurchaseBonus(std::int64_t count, std::int64_t percent) {
  return count + (count * percent + 99) / 100;
}

}  // namespace talvora
