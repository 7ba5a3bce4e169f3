#pragma once

#include <chrono>

namespace talvora {

// The time of day in UTC. It may jump when the user sets it: game time comes from the frame, never from here.
class WallClock {
 public:
  using Time = std::chrono::system_clock::time_point;
  virtual ~WallClock() = default;
  virtual Time now() const { return std::chrono::system_clock::now(); }
};

// A clock that stands until it is set.
class SetClock : public WallClock {
 public:
  explicit SetClock(Time time = {}) : time(time) {}
  Time now() const override { return time; }
  Time time;
};

}  // namespace talvora
