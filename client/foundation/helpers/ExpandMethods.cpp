/*
 * Turns names, times, prices and vectors into short texts or numbers. The time functions take a
 * span from Timer or their caller, choose a text by its largest unit, and fill in the numbers.
 */
#include "client/foundation/helpers/ExpandMethods.hpp"

#include <unicode/uchar.h>

#include <algorithm>
#include <charconv>
#include <cmath>

#include "client/foundation/helpers/FinishPrice.hpp"
#include "client/foundation/helpers/Utils.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/foundation/time/Timer.hpp"
#include "engine/visual/text/Clusters.hpp"

namespace talvora {
namespace {

constexpr double WideLetter = 1.85;
constexpr std::int64_t RestingDays = 14;  // days offline until a player is shown as resting

bool IsLetterWithoutCase(char32_t codePoint) { return u_charType(static_cast<UChar32>(codePoint)) == U_OTHER_LETTER; }

}  // namespace

// Adds up letter widths and cuts before the first letter that exceeds the limit, so a character is
// never split. With a limit of 5, "abcdef" becomes "abcde" plus the suffix, and three Korean
// letters (5.55) are cut to two. The suffix itself isn't counted.
std::string ExpandMethods::GetShortString(std::string_view src, double toLength, std::string_view suffixStr) {
  double width = 0;
  for (std::size_t at = 0, length = 0; at < src.size(); at += length) {
    width += IsLetterWithoutCase(firstCodePoint(src.substr(at), length)) ? WideLetter : 1;
    if (width > toLength) return std::string(src.substr(0, at)) + std::string(suffixStr);
  }
  return std::string(src);
}

std::string ExpandMethods::GetLastLogin(std::uint64_t lastLoginTime) {
  const TextManager& texts = TextManager::Instance();
  const TimeSpan passed = Timer::GetPassingTimeSpan(lastLoginTime);
  if (passed.Days() >= RestingDays) return texts.GetText("LAST_LOGIN_RESTING");
  if (passed.Days() > 0) return formatText(texts.GetText("LAST_LOGIN_DAYS"), passed.Days());
  if (passed.Hours() > 0) return formatText(texts.GetText("LAST_LOGIN_HOURS"), passed.Hours(), passed.Minutes());
  // Zero minutes mean "just now" only because days and hours were ruled out above. Two hours and
  // no minutes must not get here.
  if (passed.Minutes() == 0) return texts.GetText("JUST_NOW");
  return formatText(texts.GetText("LAST_LOGIN_MINUTES"), passed.Minutes());
}

std::string ExpandMethods::GetRemainTimeString(TimeSpan remainTime) {
  const TextManager& texts = TextManager::Instance();
  // Shows at least one minute, so 20 seconds left don't read as zero.
  if (remainTime.Hours() < 1)
    return formatText(texts.GetText("REMAIN_TIME_MINUTES"), std::max(remainTime.Minutes(), 1));
  return formatText(texts.GetText("REMAIN_TIME_HOURS"), remainTime.Hours(), remainTime.Minutes());
}

std::string ExpandMethods::GetRemainTimeOneDay(std::int32_t time) {
  // Two hours after `time`, 86400 - 7200 = 79200 seconds are left, shown as 22 hours. Right at
  // `time`, the limit below gives 23 hours and 59 minutes instead of a whole day with no hours.
  const std::int64_t left = TimeSpan::Day - Timer::GetPassingTimeSpan(static_cast<std::uint64_t>(time)).TotalSeconds;
  // Limit the time to less than a day, because GetRemainTimeString ignores whole days.
  return GetRemainTimeString({std::min(left, TimeSpan::Day - 1)});
}

std::int32_t ExpandMethods::GetCompletePrice(std::int32_t completePrice, std::int32_t timeTotal, float timeRemain,
                                             bool isTutorialEnd) {
  // A finished timer costs nothing, even after the tutorial, where the minimum below would charge
  // a gem.
  if (timeRemain <= 0) return 0;
  // Calculate with integers, because a rounding error could add a gem.
  return FinishPrice(completePrice, static_cast<std::int64_t>(std::ceil(timeRemain)), timeTotal, isTutorialEnd ? 1 : 0);
}

std::string ExpandMethods::SerializeVector3(Vec3 vector) {
  return formatText("{0} {1} {2}", vector.x, vector.y, vector.z);
}

std::optional<Vec3> ExpandMethods::DeserializeVector3(std::string_view text) {
  // Utils::ToVector3 would return a zero vector for an empty text, so that case is handled first.
  return text.empty() ? std::nullopt : Utils::ToVector3(text, ' ');
}

}  // namespace talvora
