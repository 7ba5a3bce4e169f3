#include "client/sdk/platform/NativePluginUtil.hpp"

#include <algorithm>
#include <cctype>
#include <charconv>
#include <stdexcept>

namespace talvora::NativePluginUtil {
namespace {

constexpr char Delimiter = '$';

template <class Number>
Number ParseNumber(std::string_view text) {
  Number value{};
  const char* end = text.data() + text.size();
  const auto [stop, error] = std::from_chars(text.data(), end, value);
  if (error != std::errc() || stop != end) throw std::invalid_argument("not a number");
  return value;
}

template <class Number>
void AddNumber(std::string& message, Number value) {
  message += std::to_string(value);
  message += Delimiter;
}

bool ContinuesCharacter(char byte) { return (static_cast<unsigned char>(byte) & 0xC0) == 0x80; }
// Characters of four bytes are pairs in UTF-16.
std::size_t Utf16Units(char byte) {
  if (ContinuesCharacter(byte)) return 0;
  return static_cast<unsigned char>(byte) >= 0xF0 ? 2 : 1;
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
  std::size_t length = 0;
  for (const char byte : value) length += Utf16Units(byte);
  AddNumber(message, length);
  message.append(value) += Delimiter;
}

void AddValue(std::string& message, const char* value) { AddValue(message, std::string_view(value)); }

void AddValue(std::string& message, const Dictionary& values) {
  AddNumber(message, values.size());
  for (const auto& [key, value] : values) {
    AddValue(message, key);
    AddValue(message, value);
  }
}

bool MessageReader::HasValue() const { return message_.find(Delimiter, position_) != std::string::npos; }

std::string_view MessageReader::TakeToDelimiter() {
  const std::size_t end = message_.find(Delimiter, position_);
  if (end == std::string::npos) throw std::invalid_argument("a value is missing");
  const auto value = std::string_view(message_).substr(position_, end - position_);
  position_ = end + 1;
  return value;
}

std::int32_t MessageReader::GetIntValue() { return HasValue() ? ParseNumber<std::int32_t>(TakeToDelimiter()) : -1; }
std::int64_t MessageReader::GetLongValue() { return HasValue() ? ParseNumber<std::int64_t>(TakeToDelimiter()) : -1; }
double MessageReader::GetDoubleValue() { return HasValue() ? ParseNumber<double>(TakeToDelimiter()) : -1; }
bool MessageReader::GetBoolValue() { return HasValue() && TakeToDelimiter() == "true"; }

std::string MessageReader::GetStringValue() { return HasValue() ? TakeText() : ""; }

std::string MessageReader::TakeText() {
  const std::size_t length = ParseNumber<std::size_t>(TakeToDelimiter());
  const std::size_t begin = position_;
  std::size_t end = begin, units = 0;
  while (end < message_.size() && (units < length || ContinuesCharacter(message_[end]))) {
    units += Utf16Units(message_[end++]);
  }
  if (units != length || end == message_.size() || message_[end] != Delimiter) {
    throw std::invalid_argument("a text of another length than announced");
  }
  position_ = end + 1;
  return message_.substr(begin, end - begin);
}

std::size_t MessageReader::GetCount() {
  if (!HasValue()) return 0;
  const std::size_t count = ParseNumber<std::size_t>(TakeToDelimiter());
  constexpr std::size_t shortestEntry = 3;  // "0$$"
  if (count > (message_.size() - position_) / shortestEntry)
    throw std::invalid_argument("more entries announced than sent");
  return count;
}

std::vector<std::string> MessageReader::GetStringList() {
  std::vector<std::string> values(GetCount());
  for (std::string& value : values) value = TakeText();
  return values;
}

Dictionary MessageReader::GetDictionary() {
  Dictionary values;
  for (std::size_t left = GetCount(); left > 0; --left) {
    std::string key = TakeText();
    values[std::move(key)] = TakeText();
  }
  return values;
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
