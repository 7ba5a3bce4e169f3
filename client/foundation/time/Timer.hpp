#pragma once

#include <chrono>
#include <cstdint>
#include <string>

#include "client/foundation/time/TimeSpan.hpp"

namespace talvora {

using DateTime = std::chrono::sys_time<std::chrono::microseconds>;
using Weekday = std::chrono::weekday;  // for example std::chrono::Monday

// The game's clock. The server sets it at login, and later changes of the machine's clock don't affect it. Unix times
// are in seconds. "Local" means the game's own time zone, nine hours ahead of UTC, in which its days and weeks begin.
class Timer {
 public:
  // Sets the clock one second behind the server's, so that the client never sends a request too early.
  static void SyncWithServer(std::uint64_t serverUnixTime);
  static void SetTimeZoneNumber(int hours);

  static std::uint64_t GetUnixTime();
  static std::int64_t Now() { return static_cast<std::int64_t>(GetUnixTime()); }  // signed, for calculating differences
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

  static std::uint64_t GetSecTimeOfDay();       // seconds since 00:00 UTC
  static std::uint64_t GetLocalSecTimeOfDay();  // seconds since 00:00 local time
  static std::uint64_t GetDayStartUnixTime();   // today's 00:00 local time
  // Returns midnight UTC of the local date, not local midnight.
  static std::uint64_t GetLocalDayStartUnixTime();
  // Returns the first midnight of the current week, if weeks begin on `startOfWeek`.
  static DateTime GetDayStartOfWeek(DateTime today, Weekday startOfWeek);
  static DateTime GetDayStartOfWeek(Weekday startOfWeek);
  static DateTime GetLocalDayStartOfWeek(Weekday startOfWeek);
  static std::uint64_t GetDayStartOfWeekUnixTime(Weekday startOfWeek);
  static std::uint64_t GetLocalDayStartOfWeekUnixTime(Weekday startOfWeek);

  // The next two functions return the time until or since a Unix time, but never less than 0.
  static TimeSpan GetRemainTimeSpan(std::uint64_t futureUnixTime);
  static TimeSpan GetPassingTimeSpan(std::uint64_t pastUnixTime);

  // Returns "01:02:05". With `isDayDisplay`, whole days come first ("01:01:02:05"). Otherwise they count as hours
  // ("25:02:05").
  static std::string GetTimeString(std::int64_t seconds, bool isDayDisplay);
  // Returns the time until `remainTime` in days and hours, in hours and minutes, or in minutes rounded up.
  static std::string GetRemainTimeString(std::uint64_t remainTime);
};

}  // namespace talvora
