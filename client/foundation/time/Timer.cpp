/*
 * Calculates the game's time as a stored start plus the app's elapsed time. SyncWithServer sets
 * that start; until then, GetUtcDateTime falls back to the machine's clock. Local times are UTC
 * times with the time zone added, so they are shifted values and not real instants.
 * ConvertLocalDateTimeToUnixTime takes the shift out again.
 */
#include "client/foundation/time/Timer.hpp"

#include <algorithm>
#include <limits>
#include <optional>

#include "client/foundation/Singleton.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "engine/app/App.hpp"
#include "engine/base/Format.hpp"

namespace talvora {

using namespace std::chrono;

namespace {

DateTime MachineTime() { return floor<microseconds>(App::current().clock().now()); }
microseconds Elapsed() { return floor<microseconds>(App::current().clock().elapsed()); }

struct ClockSettings : Singleton<ClockSettings> {
  std::optional<DateTime> start;  // server time when Elapsed() was 0; empty before login
  hours timeZone{9};
};

constexpr std::uint64_t Day = 86400;
constexpr std::uint64_t EndOfYear9999 = 253402300799;  // later times don't fit into a DateTime

TimeSpan SpanBetween(std::uint64_t from, std::uint64_t to) {
  // The subtraction is unsigned and would wrap around to a huge number if `to` were the earlier
  // time.
  if (to <= from) return {};
  constexpr std::uint64_t Longest = std::numeric_limits<std::int64_t>::max();
  return {static_cast<std::int64_t>(std::min(to - from, Longest))};
}

}  // namespace

void Timer::SyncWithServer(std::uint64_t serverUnixTime) {
  const DateTime machine = MachineTime();
  // The cast drops the fraction of a second. With the machine at 1000.4 and the server at 1060,
  // the difference of 59.6 becomes 59, and the clock starts at 1000.4 + 59 - 1 = 1058.4.
  const auto ahead = duration_cast<seconds>(ConvertUnixTimeToDateTime(serverUnixTime) - machine);
  // Subtracting Elapsed() moves the start back to the moment when it was 0, so that GetUtcDateTime
  // can add the full elapsed time.
  ClockSettings::Instance().start = machine + ahead - seconds(1) - Elapsed();
}

void Timer::SetTimeZoneNumber(int timeZone) { ClockSettings::Instance().timeZone = hours(timeZone); }

std::uint64_t Timer::GetUnixTime() { return ConvertDateTimeToUnixTime(GetUtcDateTime()); }

std::uint64_t Timer::GetUnixMillisecondsTime() {
  return static_cast<std::uint64_t>(floor<milliseconds>(GetUtcDateTime()).time_since_epoch().count());
}

DateTime Timer::GetUtcDateTime() {
  const auto start = ClockSettings::Instance().start;
  return start ? *start + Elapsed() : MachineTime();
}

DateTime Timer::GetLocalDateTime() { return ConvertUnixTimeToLocalDateTime(GetUtcDateTime()); }

sys_days Timer::GetLocalToday() { return floor<days>(GetLocalDateTime()); }

bool Timer::IsLocalToday(DateTime localDateTime) { return floor<days>(localDateTime) == GetLocalToday(); }

DateTime Timer::ConvertUnixTimeToDateTime(std::uint64_t unixTime) {
  return DateTime(seconds(std::min(unixTime, EndOfYear9999)));
}

std::uint64_t Timer::ConvertDateTimeToUnixTime(DateTime dateTime) {
  return static_cast<std::uint64_t>(floor<seconds>(dateTime).time_since_epoch().count());
}

DateTime Timer::ConvertUnixTimeToLocalDateTime(std::uint64_t unixTime) {
  return ConvertUnixTimeToLocalDateTime(ConvertUnixTimeToDateTime(unixTime));
}

DateTime Timer::ConvertUnixTimeToLocalDateTime(DateTime dateTime) {
  // The result's date and time of day are local, but converting it directly to a Unix time gives a
  // value that is too large by the time zone, nine hours by default.
  return dateTime + ClockSettings::Instance().timeZone;
}

std::uint64_t Timer::ConvertLocalDateTimeToUnixTime(DateTime localDateTime) {
  return ConvertDateTimeToUnixTime(localDateTime - ClockSettings::Instance().timeZone);
}

std::uint64_t Timer::GetSecTimeOfDay() { return GetUnixTime() % Day; }

std::uint64_t Timer::GetLocalSecTimeOfDay() { return ConvertDateTimeToUnixTime(GetLocalDateTime()) % Day; }

// At 20:00 UTC on 1 May, the local time is 05:00 on 2 May with the default zone. This returns
// 15:00 UTC on 1 May, when the local day began, whereas GetLocalDayStartUnixTime returns 00:00 UTC
// on 2 May.
std::uint64_t Timer::GetDayStartUnixTime() { return ConvertLocalDateTimeToUnixTime(GetLocalToday()); }

std::uint64_t Timer::GetLocalDayStartUnixTime() { return ConvertDateTimeToUnixTime(GetLocalToday()); }

DateTime Timer::GetDayStartOfWeek(DateTime today, Weekday startOfWeek) {
  const auto day = floor<days>(today);
  // Subtracting weekdays wraps around the week and gives 0 to 6 days. For a Sunday in a week that
  // begins on Monday, it gives 6, so the result is the Monday before.
  return day - (Weekday(day) - startOfWeek);
}

DateTime Timer::GetDayStartOfWeek(Weekday startOfWeek) { return GetDayStartOfWeek(GetUtcDateTime(), startOfWeek); }

DateTime Timer::GetLocalDayStartOfWeek(Weekday startOfWeek) {
  return GetDayStartOfWeek(GetLocalDateTime(), startOfWeek);
}

std::uint64_t Timer::GetDayStartOfWeekUnixTime(Weekday startOfWeek) {
  return ConvertDateTimeToUnixTime(GetDayStartOfWeek(startOfWeek));
}

std::uint64_t Timer::GetLocalDayStartOfWeekUnixTime(Weekday startOfWeek) {
  // Takes the time zone out again, so this is the real instant of local midnight, unlike
  // GetLocalDayStartUnixTime.
  return ConvertLocalDateTimeToUnixTime(GetLocalDayStartOfWeek(startOfWeek));
}

TimeSpan Timer::GetRemainTimeSpan(std::uint64_t futureUnixTime) { return SpanBetween(GetUnixTime(), futureUnixTime); }

TimeSpan Timer::GetPassingTimeSpan(std::uint64_t pastUnixTime) { return SpanBetween(pastUnixTime, GetUnixTime()); }

std::string Timer::GetTimeString(std::int64_t seconds, bool isDayDisplay) {
  const TimeSpan span{seconds};
  const std::int64_t wholeDays = span.Days();
  std::string text;
  if (wholeDays > 0 && isDayDisplay) text = formatText("{0:D2}:", wholeDays);
  // Without the day part, the days go into the hours: 90125 seconds are 1 day and 1 hour, so 25
  // hours are shown.
  const std::int64_t shownHours = isDayDisplay ? span.Hours() : span.Hours() + wholeDays * 24;
  return text + formatText("{0:D2}:{1:D2}:{2:D2}", shownHours, span.Minutes(), span.Seconds());
}

std::string Timer::GetRemainTimeString(std::uint64_t remainTime) {
  const TextManager& texts = TextManager::Instance();
  // Despite its name, remainTime is a point in time and not a duration.
  const TimeSpan span = GetRemainTimeSpan(remainTime);
  if (span.Days() > 0) return formatText(texts.GetText("REMAIN_TIME_DAYS"), span.Days(), span.Hours());
  if (span.Hours() > 0) return formatText(texts.GetText("REMAIN_TIME_HOURS"), span.Hours(), span.Minutes());
  // A started minute counts as a whole one: 61 seconds show as 2 minutes, and 59 minutes 50
  // seconds as 60 minutes rather than 1 hour. Once the time has passed, it is 0.
  const int startedMinutes = span.Minutes() + (span.Seconds() > 0 ? 1 : 0);
  return formatText(texts.GetText("REMAIN_TIME_MINUTES"), startedMinutes);
}

}  // namespace talvora
