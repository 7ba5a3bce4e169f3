#pragma once

#include <time.h>

#include <chrono>

namespace talvora {

// The machine's clocks: the time of day, and a time that never jumps. For game time, use World::time().
class WallClock {
 public:
  using Time = std::chrono::system_clock::time_point;
  virtual ~WallClock() = default;

  // The time of day in UTC. Jumps when the user or the network sets the clock.
  virtual Time now() const { return std::chrono::system_clock::now(); }
  // The time since an arbitrary moment. Never jumps, and includes the time for which the machine slept.
  virtual std::chrono::nanoseconds elapsed() const {
    timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec);
  }
};

// A clock that only moves when its fields are set.
class SetClock : public WallClock {
 public:
  explicit SetClock(Time time = {}) : time(time) {}
  Time now() const override { return time + ahead; }
  std::chrono::nanoseconds elapsed() const override { return time.time_since_epoch(); }
  Time time;
  Time::duration ahead{};  // added to the time of day, as if the user had set the clock ahead
};

}  // namespace talvora
