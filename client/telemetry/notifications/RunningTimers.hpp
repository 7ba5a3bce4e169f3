#pragma once

#include <cstdint>
#include <vector>

#include "client/masterdata/RowKinds.hpp"

namespace talvora {

struct RunningTimer {
  PushId Id;
  std::int32_t Seconds;  // negative for birds that are finished but still occupy their slot
};

// Returns the seconds until the last goods, piggy, bird and trip are finished, and until the first dungeon reopens.
std::vector<RunningTimer> RunningTimers();

}  // namespace talvora
