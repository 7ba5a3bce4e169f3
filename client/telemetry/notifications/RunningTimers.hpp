#pragma once

#include <cstdint>
#include <vector>

#include "client/masterdata/RowKinds.hpp"

namespace talvora {

struct RunningTimer {
  PushId Id;
  std::int32_t Seconds;  // negative for birds that are finished but still occupy their slot
};

// Returns the seconds until all items are made, all piggies are grown, all birds are summoned and all trips are over,
// and until the first dungeon opens.
std::vector<RunningTimer> RunningTimers();

}  // namespace talvora
