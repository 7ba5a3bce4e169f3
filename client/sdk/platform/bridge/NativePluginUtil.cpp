#include "client/sdk/platform/bridge/NativePluginUtil.hpp"

#include <algorithm>
#include <cctype>
#include <charconv>
#include <stdexcept>

#include "engine/base/Format.hpp"
#include "engine/base/ParseNumber.hpp"
#include "engine/base/Utf8.hpp"

namespace talvora::NativePluginUtil {
namespace {

constexpr char Delimiter = '$';

template <class Number>
Number ParseNumber(std::string_view text) {
  if (const auto number = parseNumber<Number>(text)) return *number;
  throw std::invalid_argument("not a number");
}

template <class Number>
void AddNumber(std::string& message, Number value) {
  message += std::to_string(value);
  message += Delimiter;
}

}  // namespace

void AddValue(std::string& message, std::int32_t value) { AddNumber(message, value); }
void AddValue(std::string& message, std::int64_t value) { AddNumber(message, value); }

void AddValue(std::string& message, double value) {
  char text[32];
  const auto end = std::to_chars(text, text + sizeof text, value, std::chars_format::general, 15).ptr;
  message.append(text, end) += Delimiter;
}

void AddValue(std::string& message, bool value) { message += value ? "true$" : "false$"; }

void AddValue(std::string& message, std::string_view value) {
  AddNumber(message, utf16Length(value));
  message.append(value) += Delimiter;
}

void AddValue(std::string& message, const char* value) { AddValue(message, std::string_view(value)); }

void AddValue(std::string& message, DateTime value) { AddValue(message, FormatDate(value)); }

std::string FormatDate(DateTime time) {
  const auto day = std::chrono::floor<std::chrono::days>(time);
  const std::chrono::year_month_day date(day);
  const std::chrono::hh_mm_ss clock(std::chrono::floor<std::chrono::seconds>(time - day));
  return formatText("{0:D4}{1:D2}{2:D2}{3:D2}{4:D2}{5:D2}", int(date.year()), unsigned(date.month()),
                    unsigned(date.day()), clock.hours().count(), clock.minutes().count(), clock.seconds().count());
}

DateTime ParseDate(std::string_view text) {
  using namespace std::chrono;
  if (text.empty()) return MinimumDate;
  if (text.size() != 14) throw std::invalid_argument("not a date");
  const auto part = [&](std::size_t place, std::size_t size) {
    return ParseNumber<unsigned>(text.substr(place, size));
  };
  const year_month_day date{year(static_cast<int>(part(0, 4))), month(part(4, 2)), day(part(6, 2))};
  const unsigned hour = part(8, 2), minute = part(10, 2), second = part(12, 2);
  if (!date.ok() || hour > 23 || minute > 59 || second > 59) throw std::invalid_argument("not a date");
  return sys_days(date) + hours(hour) + minutes(minute) + seconds(second);
}

bool MessageReader::HasValue() const { return message_.find(Delimiter, position_) != std::string::npos; }

std::string_view MessageReader::ReadToDelimiter() {
  const std::size_t end = message_.find(Delimiter, position_);
  if (end == std::string::npos) throw std::invalid_argument("a value is missing");
  const auto value = std::string_view(message_).substr(position_, end - position_);
  position_ = end + 1;
  return value;
}

std::int32_t MessageReader::GetIntValue() { return HasValue() ? ParseNumber<std::int32_t>(ReadToDelimiter()) : -1; }
std::int64_t MessageReader::GetLongValue() { return HasValue() ? ParseNumber<std::int64_t>(ReadToDelimiter()) : -1; }
double MessageReader::GetDoubleValue() { return HasValue() ? ParseNumber<double>(ReadToDelimiter()) : -1; }
bool MessageReader::GetBoolValue() { return HasValue() && ReadToDelimiter() == "true"; }

std::string MessageReader::GetStringValue() { return HasValue() ? ReadText() : ""; }

std::string MessageReader::ReadText() {
  const std::size_t length = ParseNumber<std::size_t>(ReadToDelimiter());
  const std::size_t begin = position_;
  std::size_t end = begin, units = 0;
  while (end < message_.size() && (units < length || isContinuationByte(message_[end]))) {
    units += utf16Units(message_[end++]);
  }
  if (units != length || end == message_.size() || message_[end] != Delimiter) {
    throw std::invalid_argument("a text has the wrong length");
  }
  position_ = end + 1;
  return message_.substr(begin, end - begin);
}

std::size_t MessageReader::GetCount() {
  const std::int32_t count = GetIntValue();
  if (count == -1) return 0;
  constexpr std::size_t shortestEntry = 2;  // for example "0$"
  if (count < 0 || static_cast<std::size_t>(count) > (message_.size() - position_) / shortestEntry)
    throw std::invalid_argument("entries are missing");
  return static_cast<std::size_t>(count);
}

void MessageReader::RequireValue() const {
  if (!HasValue()) throw std::invalid_argument("entries are missing");
}

template <>
double ConvertValue(const std::string& value) {
  return value.empty() ? 0 : ParseNumber<double>(value);
}

template <>
DateTime ConvertValue(const std::string& value) {
  return ParseDate(value);
}

template <>
std::int32_t ConvertValue(const std::string& value) {
  return value.empty() ? 0 : ParseNumber<std::int32_t>(value);
}

template <>
std::int64_t ConvertValue(const std::string& value) {
  return value.empty() ? 0 : ParseNumber<std::int64_t>(value);
}

template <>
bool ConvertValue(const std::string& value) {
  std::string word;
  for (const char letter : value) {
    const auto code = static_cast<unsigned char>(letter);
    if (!std::isspace(code)) word += static_cast<char>(std::tolower(code));
  }
  if (word != "true" && word != "false" && !word.empty()) throw std::invalid_argument("neither true nor false");
  return word == "true";
}

template <>
std::string ConvertValue(const std::string& value) {
  return value;
}

}  // namespace talvora::NativePluginUtil
