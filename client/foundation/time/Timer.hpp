#pragma once

#include <chrono>
#include <cstdint>
#include <string>

#include "client/foundation/time/TimeSpan.hpp"

namespace talvora {

using DateTime = std::chrono::sys_time<std::chrono::microseconds>;
using Weekday = std::chrono::weekday;  // std::chrono::Monday

// The game's clock: set by the server's at login, it counts on whatever becomes of the machine's own. Days and weeks
// begin in the game's own zone, nine hours before UTC. Unix times count seconds; "local" values are what a clock on a
// wall of that zone shows.
class Timer {
 public:
  // The clock then stays a second behind the server's, so that nothing is asked for too early.
  static void SyncWithServer(std::uint64_t serverUnixTime);
  static void SetTimeZoneNumber(int hours);

  static std::uint64_t GetUnixTime();
  static std::int64_t Now() { return static_cast<std::int64_t>(GetUnixTime()); }  // the same, for differences
  static std::uint64_t GetUnixMillisecondsTime();
  static DateTime GetUtcDateTime();
  static DateTime GetLocalDateTime();
  static std::chrono::sys_days GetLocalToday();
  static bool IsLocalToday(DateTime localDateTime);

  static DateTime ConvertUnixTimeToDateTime(std::uint64_t unixTime);
  static std::uint64_t ConvertDateTimeToUnixTime(DateTime dateTime);
  static DateTime ConvertUnixTimeToLocalDateTime(std::uint64_t unixTime);
  static DateTime ConvertUnixTimeToLocalDateTime(DateTime dateTime);
  static std::uint64_t ConvertLocalDateTimeToUnixTime(DateTime localDateTime);

  static std::uint64_t GetSecTimeOfDay();       // since 00:00 UTC
  static std::uint64_t GetLocalSecTimeOfDay();  // since the local day began
  static std::uint64_t GetDayStartUnixTime();   // when the local day began
  // The same moment as read from a local clock: always a multiple of 86400.
  static std::uint64_t GetLocalDayStartUnixTime();
  // 00:00 of the latest such weekday, today included.
  static DateTime GetDayStartOfWeek(DateTime today, Weekday startOfWeek);
  static DateTime GetDayStartOfWeek(Weekday startOfWeek);
  static DateTime GetLocalDayStartOfWeek(Weekday startOfWeek);
  static std::uint64_t GetDayStartOfWeekUnixTime(Weekday startOfWeek);
  static std::uint64_t GetLocalDayStartOfWeekUnixTime(Weekday startOfWeek);  // when the local week began

  // Zero for a time that is over, or has not come yet.
  static TimeSpan GetRemainTimeSpan(std::uint64_t futureUnixTime);
  static TimeSpan GetPassingTimeSpan(std::uint64_t pastUnixTime);

  // "01:02:05". Whole days come first ("01:01:02:05") or are counted as hours ("25:02:05").
  static std::string GetTimeString(std::int64_t seconds, bool isDayDisplay);
  // Days and hours, hours and minutes, or started minutes until `remainTime`.
  static std::string GetRemainTimeString(std::uint64_t remainTime);
};

}  // namespace talvora
