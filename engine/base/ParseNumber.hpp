#pragma once

#include <algorithm>
#include <charconv>
#include <optional>
#include <string_view>

namespace talvora {

// Returns nothing unless the whole text is a number.
template <class Number>
std::optional<Number> parseNumber(std::string_view text) {
  Number number{};
  const char* const end = text.data() + text.size();
  const auto [stop, error] = std::from_chars(text.data(), end, number);
  return error == std::errc() && stop == end ? std::optional(number) : std::nullopt;
}

// Like parseNumber, but accepts surrounding spaces and a leading plus.
template <class Number>
std::optional<Number> parseNumberLeniently(std::string_view text) {
  constexpr std::string_view Blanks = " \t\n\v\f\r";
  text.remove_prefix(std::min(text.find_first_not_of(Blanks), text.size()));
  text = text.substr(0, text.find_last_not_of(Blanks) + 1);
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
  return parseNumber<Number>(text);
}

}  // namespace talvora
