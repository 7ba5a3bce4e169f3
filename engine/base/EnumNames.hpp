#pragma once

#include <array>
#include <optional>
#include <string_view>
#include <type_traits>
#include <utility>

namespace talvora {

namespace detail {

// Extracts the name from __PRETTY_FUNCTION__, which contains "Value = talvora::TextAlign::Centre". For a value without
// a name, it contains a number instead.
template <auto Value>
constexpr std::string_view enumName() {
  std::string_view text = __PRETTY_FUNCTION__;
  text = text.substr(text.find("Value = ") + 8);
  text = text.substr(0, text.find_first_of(";]"));
  if (text.front() == '(' || text.front() == '-' || (text.front() >= '0' && text.front() <= '9')) return {};
  return text.substr(text.rfind(':') + 1);
}

template <class T, std::size_t... Index>
constexpr std::array<std::string_view, sizeof...(Index)> enumNames(std::index_sequence<Index...>) {
  return {enumName<static_cast<T>(Index)>()...};
}

}  // namespace detail

// Only values below this number can be converted to names. Specialise it for longer enumerations.
template <class T>
inline constexpr std::size_t NamedValues = 64;

// The names of an enumeration's values. Empty for numbers without a name.
template <class T>
  requires std::is_enum_v<T>
inline constexpr auto EnumNames = detail::enumNames<T>(std::make_index_sequence<NamedValues<T>>());

template <class T>
  requires std::is_enum_v<T>
std::optional<T> enumFromName(std::string_view name) {
  constexpr auto& names = EnumNames<T>;
  for (std::size_t i = 0; i < names.size(); ++i) {
    if (!name.empty() && names[i] == name) return static_cast<T>(i);
  }
  return std::nullopt;
}

}  // namespace talvora
