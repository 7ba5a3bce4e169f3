#pragma once

#include <array>
#include <cstdint>
#include <cstring>
#include <string_view>

namespace talvora {

// Of plain values without gaps between their parts.
template <class... Values>
std::uint64_t hashOf(const Values&... values) {
  std::array<char, (sizeof(Values) + ...)> bytes;
  char* end = bytes.data();
  ((std::memcpy(end, &values, sizeof values), end += sizeof values), ...);
  return std::hash<std::string_view>()({bytes.data(), bytes.size()});
}

}  // namespace talvora
