#pragma once

#include <cstdint>
#include <vector>

#include "client/masterdata/RowKinds.hpp"

namespace talvora {

struct RunningTimer {
  PushId Id;
  std::int32_t Seconds;  // negative for birds that are finished but still occupy their slot
};

// Returns when the last goods, piggy, bird and cart will be finished, and when the first dungeon will reopen.
std::vector<RunningTimer> RunningTimers();

}  // namespace talvora
