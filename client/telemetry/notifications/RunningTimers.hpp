#pragma once

#include <cstdint>
#include <vector>

#include "client/masterdata/RowKinds.hpp"

namespace talvora {

struct RunningTimer {
  PushId Id;
  std::int32_t Seconds;  // negative for birds that are done while their batch still holds its slot
};

// What the player waits for: the last of his goods, piggies, birds and carts, and the first dungeon to open again.
std::vector<RunningTimer> RunningTimers();

}  // namespace talvora
