#pragma once

#include <time.h>

#include <chrono>

namespace talvora {

// The machine's two clocks. The time of the game's frames comes from neither.
class WallClock {
 public:
  using Time = std::chrono::system_clock::time_point;
  virtual ~WallClock() = default;

  // The time of day in UTC. It jumps when the user or the network sets it.
  virtual Time now() const { return std::chrono::system_clock::now(); }
  // Since some moment of the past. It never jumps, and counts while the machine sleeps.
  virtual std::chrono::nanoseconds elapsed() const {
    timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec);
  }
};

// One that stands until time passes on it.
class SetClock : public WallClock {
 public:
  explicit SetClock(Time time = {}) : time(time) {}
  Time now() const override { return time + ahead; }
  std::chrono::nanoseconds elapsed() const override { return time.time_since_epoch(); }
  Time time;
  Time::duration ahead{};  // as somebody has set the time of day
};

}  // namespace talvora
