#include "client/masterdata/ColumnText.hpp"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/base/ParseNumber.hpp"

namespace talvora {

std::vector<std::string> SplitText(std::string_view text, char separator) {
  std::vector<std::string> parts;
  while (true) {
    const std::size_t end = text.find(separator);
    parts.emplace_back(text.substr(0, end));
    if (end == std::string_view::npos) return parts;
    text.remove_prefix(end + 1);
  }
}

std::optional<std::int32_t> ParseId(std::string_view text) { return parseNumberLeniently<std::int32_t>(text); }

std::vector<std::int32_t> ParseIds(std::string_view text, std::string_view separators) {
  std::vector<std::int32_t> ids;
  while (!text.empty()) {
    const std::size_t end = std::min(text.find_first_of(separators), text.size());
    if (const auto id = ParseId(text.substr(0, end))) ids.push_back(*id);
    text.remove_prefix(std::min(end + 1, text.size()));
  }
  return ids;
}

Vec3 ParseOffset(std::string_view text, char separator) {
  const std::vector<std::string> parts = SplitText(text, separator);
  if (parts.size() < 3) return Vec3(0);
  Vec3 offset(0);
  for (int axis = 0; axis < 3; ++axis) {
    const auto number = parseNumberLeniently<float>(parts[axis]);
    if (!number || !std::isfinite(*number)) return Vec3(0);
    offset[axis] = *number;
  }
  return offset;
}

std::optional<DateTime> ParseDateTime(std::string_view text, std::string_view pattern) {
  using namespace std::chrono;
  if (text.size() != pattern.size()) return std::nullopt;
  constexpr std::string_view Units = "yMdHms";
  std::array<int, Units.size()> values{};
  for (std::size_t i = 0; i < pattern.size(); ++i) {
    const std::size_t unit = Units.find(pattern[i]);
    if (unit == std::string_view::npos) {
      if (text[i] != pattern[i]) return std::nullopt;
      continue;
    }
    if (text[i] < '0' || text[i] > '9') return std::nullopt;
    values[unit] = values[unit] * 10 + (text[i] - '0');
  }
  const auto [years, months, days, hours_, minutes_, seconds_] = values;
  const bool hasDate = pattern.find('y') != std::string_view::npos;
  const year_month_day date = hasDate ? year(years) / months / days : year_month_day(year(1970) / 1 / 1);
  if (!date.ok() || hours_ > 23 || minutes_ > 59 || seconds_ > 59) return std::nullopt;
  return DateTime(sys_days(date) + hours(hours_) + minutes(minutes_) + seconds(seconds_));
}

std::string WebAddressOrEmpty(const std::string& text) {
  return text.starts_with("https://") || text.starts_with("http://") ? text : std::string();
}

std::string SettingNameOrEmpty(const std::string& text) {
  const bool isPlain = std::ranges::all_of(text, [](char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_';
  });
  return isPlain ? text : std::string();
}

}  // namespace talvora
