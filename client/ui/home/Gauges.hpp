#pragma once

#include <cstdint>

#include "client/state/player/PlayerState.hpp"

namespace talvora {

// How much of a bar is filled: nothing where there is no whole.
inline float ShareOf(std::int64_t part, std::int64_t whole) {
  return whole > 0 ? static_cast<float>(part) / static_cast<float>(whole) : 0;
}

// Some of it has been granted, and is still flying to its counter.
inline bool IsGainPending(Currency currency) { return Self().CheckGoodsPending(currency) != 0; }

}  // namespace talvora
