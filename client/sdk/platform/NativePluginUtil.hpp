#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace talvora {

// Messages between the two halves of the platform: "42$3$abc$true$". Each value ends with "$", a text is led by its
// length in UTF-16 units, a list or map by the number of its entries.
namespace NativePluginUtil {

using Dictionary = std::map<std::string, std::string>;

void AddValue(std::string& message, std::int32_t value);
void AddValue(std::string& message, std::int64_t value);
void AddValue(std::string& message, double value);
void AddValue(std::string& message, bool value);
void AddValue(std::string& message, std::string_view value);
void AddValue(std::string& message, const char* value);
void AddValue(std::string& message, const Dictionary& values);
template <class T>
void AddValue(std::string& message, const std::vector<T>& values) {
  AddValue(message, static_cast<std::int32_t>(values.size()));
  for (const T& value : values) AddValue(message, value);
}

template <class... Values>
std::string MakeMessage(const Values&... values) {
  std::string message;
  (AddValue(message, values), ...);
  return message;
}

// Takes values off the front of a message. A missing one reads as -1, false or empty; a broken one throws
// std::invalid_argument, whose text never quotes the message.
class MessageReader {
 public:
  explicit MessageReader(std::string message) : message_(std::move(message)) {}

  bool IsEmpty() const { return position_ >= message_.size(); }
  std::int32_t GetIntValue();
  std::int64_t GetLongValue();
  double GetDoubleValue();
  bool GetBoolValue();
  std::string GetStringValue();
  // Of the entries that follow; never more than the rest of the message could hold.
  std::size_t GetCount();
  std::vector<std::string> GetStringList();
  Dictionary GetDictionary();

  void Get(std::int32_t& value) { value = GetIntValue(); }
  void Get(std::int64_t& value) { value = GetLongValue(); }
  void Get(bool& value) { value = GetBoolValue(); }
  void Get(std::string& value) { value = GetStringValue(); }

 private:
  bool HasValue() const;
  std::string_view TakeToDelimiter();
  std::string TakeText();

  std::string message_;
  std::size_t position_ = 0;
};

// What a query answered. An empty text reads as false or 0; one of another kind throws std::invalid_argument.
template <class T>
T ConvertValue(const std::string& value);

}  // namespace NativePluginUtil

}  // namespace talvora
