#pragma once

#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <variant>

namespace talvora {

template <std::integral T>
class Masked;

// A number or text to be formatted. Holds a copy of the text, so it can be stored.
class FormatValue {
 public:
  template <std::integral T>
  FormatValue(T value) : value_(stored(value)), size_(sizeof(T)) {}
  template <std::integral T>
  FormatValue(const Masked<T>& value) : FormatValue(static_cast<T>(value)) {}
  FormatValue(float value) : value_(value) {}
  FormatValue(double value) : value_(value) {}
  FormatValue(std::string value) : value_(std::move(value)) {}
  FormatValue(std::string_view value) : value_(std::string(value)) {}
  FormatValue(const char* value) : value_(std::string(value)) {}

  // Appends the value in a standard format ("D2", "N0", "F1", "P2", "x8", "G") or a custom one ("#,0", "00", "0.##").
  // An empty format gives the plain form. Strings ignore the format. Returns false and leaves `out` unchanged if the
  // format is invalid for the value.
  bool write(std::string& out, std::string_view format = {}) const;

 private:
  template <std::integral T>
  static auto stored(T value) {
    if constexpr (std::same_as<T, bool>)
      return std::string(value ? "True" : "False");
    else if constexpr (std::signed_integral<T>)
      return std::int64_t{value};
    else
      return std::uint64_t{value};
  }

  std::variant<std::int64_t, std::uint64_t, float, double, std::string> value_;
  std::size_t size_ = 8;  // size of an integer in bytes, for its hexadecimal form
};

// Replaces the placeholders in a pattern such as "{0}/{1}" or "{2,6:P2}" (6 is the minimum width; negative for
// left-aligned). "{{" and "}}" stand for braces. Placeholders that are malformed or have no value are left as they are,
// and so are placeholders inside values. Ignores the locale.
std::string formatList(std::string_view pattern, std::span<const FormatValue> values);

template <class... Values>
std::string formatText(std::string_view pattern, const Values&... values) {
  if constexpr (sizeof...(values) == 0)
    return formatList(pattern, {});
  else {
    const FormatValue list[] = {FormatValue(values)...};
    return formatList(pattern, list);
  }
}

// Formats one number: formatNumber(12345, "#,0") returns "12,345". Returns the plain number if the format is invalid.
std::string formatNumber(const FormatValue& value, std::string_view format);

}  // namespace talvora
