#pragma once

#include <concepts>
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <vector>

#include "client/foundation/time/Timer.hpp"

// Lists a struct's members in the order in which they are written to messages.
#define KIVO_FIELDS(...)                          \
  auto Fields() { return std::tie(__VA_ARGS__); } \
  auto Fields() const { return std::tie(__VA_ARGS__); }

namespace talvora {

// Identifies an object that the platform keeps for the game, such as a profile.
struct ObjectIndex {
  std::int32_t Value = -1;  // -1 means that there is no object
  KIVO_FIELDS(Value)
};

// The message format between the game and the platform, for example "42$3$abc$true$". Each value ends with "$". A
// string is preceded by its length in UTF-16 units, and a list or map by its size. Enumerations are written as numbers,
// and dates as strings.
namespace NativePluginUtil {

using Dictionary = std::map<std::string, std::string>;

// Dates are written as "20241231235959". ParseDate returns MinimumDate for an empty string, and throws
// std::invalid_argument for an invalid date.
inline constexpr DateTime MinimumDate{};
std::string FormatDate(DateTime time);
DateTime ParseDate(std::string_view text);

template <class T>
concept HasFields = requires(T value) { value.Fields(); };
template <class T>
concept IsTuple = requires { std::tuple_size<T>::value; };
template <class T>
concept IsCollection = requires(T values) { values.begin(); } && !std::convertible_to<T, std::string_view>;

void AddValue(std::string& message, std::int32_t value);
void AddValue(std::string& message, std::int64_t value);
void AddValue(std::string& message, double value);
void AddValue(std::string& message, bool value);
void AddValue(std::string& message, std::string_view value);
void AddValue(std::string& message, const char* value);
void AddValue(std::string& message, DateTime value);
template <class T>
  requires std::is_enum_v<T> || HasFields<T> || IsTuple<T> || IsCollection<T>
void AddValue(std::string& message, const T& value) {
  if constexpr (std::is_enum_v<T>) {
    AddValue(message, static_cast<std::int32_t>(value));
  } else if constexpr (HasFields<T>) {
    AddValue(message, value.Fields());
  } else if constexpr (IsTuple<T>) {
    std::apply([&](const auto&... parts) { (AddValue(message, parts), ...); }, value);
  } else {
    AddValue(message, static_cast<std::int32_t>(value.size()));
    for (const auto& entry : value) AddValue(message, entry);
  }
}

template <class... Values>
std::string MakeMessage(const Values&... values) {
  std::string message;
  (AddValue(message, values), ...);
  return message;
}

// Reads the values of a message in order. Returns -1, false or an empty value at the end of the message. Throws
// std::invalid_argument if a value is invalid. The exception never quotes the message, which may contain secrets.
class MessageReader {
 public:
  explicit MessageReader(std::string message) : message_(std::move(message)) {}

  bool IsEmpty() const { return position_ >= message_.size(); }
  std::int32_t GetIntValue();
  std::int64_t GetLongValue();
  double GetDoubleValue();
  bool GetBoolValue();
  std::string GetStringValue();

  template <class T>
  T Get() {
    T value{};
    Get(value);
    return value;
  }
  void Get(std::int32_t& value) { value = GetIntValue(); }
  void Get(std::int64_t& value) { value = GetLongValue(); }
  void Get(std::uint8_t& value) { value = static_cast<std::uint8_t>(GetIntValue()); }
  void Get(double& value) { value = GetDoubleValue(); }
  void Get(bool& value) { value = GetBoolValue(); }
  void Get(std::string& value) { value = GetStringValue(); }
  void Get(DateTime& value) { value = ParseDate(GetStringValue()); }
  template <class T>
  void Get(std::vector<T>& values) {
    for (std::size_t left = GetCount(); left > 0; --left) {
      RequireValue();
      Get(values.emplace_back());
    }
  }
  // If a key occurs twice, the later value is kept.
  template <class Key, class T>
  void Get(std::map<Key, T>& values) {
    for (auto& [key, value] : Get<std::vector<std::pair<Key, T>>>()) values[std::move(key)] = std::move(value);
  }
  template <class T>
  void Get(T& value) {
    if constexpr (std::is_enum_v<T>) {
      value = static_cast<T>(GetIntValue());
    } else if constexpr (HasFields<T>) {
      auto fields = value.Fields();
      Get(fields);
    } else if constexpr (IsTuple<T>) {
      std::apply([&](auto&... parts) { (Get(parts), ...); }, value);
    } else {
      value = T(Get<ObjectIndex>());
    }
  }

 private:
  bool HasValue() const;
  void RequireValue() const;
  std::size_t GetCount();  // reads a list's size; throws if the message is too short for it
  std::string_view ReadToDelimiter();
  std::string ReadText();

  std::string message_;
  std::size_t position_ = 0;
};

// Converts the result of a query to T. An empty string becomes false, 0 or an empty value. Throws std::invalid_argument
// if the result has a different type.
template <class T>
T ConvertValue(const std::string& value);
template <>
bool ConvertValue(const std::string& value);
template <>
std::int32_t ConvertValue(const std::string& value);
template <>
std::int64_t ConvertValue(const std::string& value);
template <>
double ConvertValue(const std::string& value);
template <>
std::string ConvertValue(const std::string& value);
template <>
DateTime ConvertValue(const std::string& value);
template <class T>
T ConvertValue(const std::string& value) {
  if constexpr (std::is_enum_v<T>)
    return static_cast<T>(ConvertValue<std::int32_t>(value));
  else if constexpr (IsCollection<T>)
    return MessageReader(value).Get<T>();
  else
    return T(ObjectIndex{ConvertValue<std::int32_t>(value)});
}

}  // namespace NativePluginUtil

}  // namespace talvora
