#pragma once

#include <chrono>
#include <cstdint>

#include "client/foundation/time/Timer.hpp"

namespace talvora {

// Returns the number of days since 1970 in the game's time zone.
inline std::int32_t DayOf(std::int64_t unixTime) {
  const DateTime local = Timer::ConvertUnixTimeToLocalDateTime(static_cast<std::uint64_t>(unixTime));
  return static_cast<std::int32_t>(std::chrono::floor<std::chrono::days>(local).time_since_epoch().count());
}

// Returns the start of the day in Unix seconds.
inline std::int64_t StartOfDay(std::int32_t day) {
  return static_cast<std::int64_t>(Timer::ConvertLocalDateTimeToUnixTime(DateTime(std::chrono::days(day))));
}

// Returns the first Monday after `day`.
inline std::int32_t NextMonday(std::int32_t day) {
  const std::chrono::weekday weekday{std::chrono::sys_days(std::chrono::days(day))};
  return day + 7 - static_cast<std::int32_t>((weekday - std::chrono::Monday).count());
}

}  // namespace talvora
