#pragma once

#include <cstdint>

namespace talvora {

// A duration in whole seconds, split into days, hours, minutes and seconds.
struct TimeSpan {
  std::int64_t TotalSeconds = 0;

  static constexpr std::int64_t Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;

  std::int64_t Days() const { return TotalSeconds / Day; }
  int Hours() const { return static_cast<int>(TotalSeconds % Day / Hour); }
  int Minutes() const { return static_cast<int>(TotalSeconds % Hour / Minute); }
  int Seconds() const { return static_cast<int>(TotalSeconds % Minute); }

  auto operator<=>(const TimeSpan&) const = default;
};

}  // namespace talvora
