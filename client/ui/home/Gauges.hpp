#pragma once

#include <cstdint>

#include "client/state/player/PlayerState.hpp"

namespace talvora {

// Returns the filled fraction of a bar, or 0 if `whole` is 0.
inline float ShareOf(std::int64_t part, std::int64_t whole) {
  return whole > 0 ? static_cast<float>(part) / static_cast<float>(whole) : 0;
}

// True while a granted amount of this currency is flying to its counter.
inline bool IsGainPending(Currency currency) { return Self().CheckGoodsPending(currency) != 0; }

}  // namespace talvora
