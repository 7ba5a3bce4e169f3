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

// How the game writes numbers, names and times.
namespace ExpandMethods {

// "1,234,567", in every locale.
inline std::string ToMoneyString(const FormatValue& value) { return formatNumber(value, "#,0"); }

// Cuts a text to a width on the screen, and adds the suffix if something was cut. Letters without case, as those of
// Korean or Thai, are 1.85 wide, all others 1.
std::string GetShortString(std::string_view src, double toLength, std::string_view suffixStr);

// How long ago a player was here.
std::string GetLastLogin(std::uint64_t lastLoginTime);
// Hours and minutes, without the days. See Timer::GetRemainTimeString for a text with them.
std::string GetRemainTimeString(TimeSpan remainTime);
// What is left of the 24 hours that began at a Unix time.
std::string GetRemainTimeOneDay(std::int32_t time);

// Gems for finishing a running timer at once, by the share of its seconds that is left. After the tutorial it is never
// free.
std::int32_t GetCompletePrice(std::int32_t completePrice, std::int32_t timeTotal, float timeRemain, bool isTutorialEnd);

// "x y z", in every locale; none for a text that isn't written so.
std::string SerializeVector3(Vec3 vector);
std::optional<Vec3> DeserializeVector3(std::string_view text);

}  // namespace ExpandMethods

}  // namespace talvora
