#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "client/foundation/time/TimeSpan.hpp"
#include "engine/base/Format.hpp"
#include "engine/base/Math.hpp"

namespace talvora {

class Object;

// Formats numbers, names and times for display.
namespace ExpandMethods {

// Returns a number such as "1,234,567", independent of the locale.
inline std::string ToMoneyString(const FormatValue& value) { return formatNumber(value, "#,0"); }

// Shortens a text to a display width, and appends the suffix if it was cut. Letters without case, such as Korean or
// Thai, count as 1.85, all others as 1.
std::string GetShortString(std::string_view src, double toLength, std::string_view suffixStr);

// Returns how long ago a player was last online.
std::string GetLastLogin(std::uint64_t lastLoginTime);
// Formats hours and minutes, ignoring whole days. Timer::GetRemainTimeString includes the days.
std::string GetRemainTimeString(TimeSpan remainTime);
// Formats the time left until 24 hours after `time`, a Unix time.
std::string GetRemainTimeOneDay(std::int32_t time);

// Returns the price in gems of finishing a running timer immediately, in proportion to the remaining time. At least 1
// gem after the tutorial.
std::int32_t GetCompletePrice(std::int32_t completePrice, std::int32_t timeTotal, float timeRemain, bool isTutorialEnd);

// Convert between a vector and "x y z", independent of the locale. Returns nullopt if the text has another format.
std::string SerializeVector3(Vec3 vector);
std::optional<Vec3> DeserializeVector3(std::string_view text);

}  // namespace ExpandMethods

}  // namespace talvora
