#pragma once

#include <array>
#include <cstdint>
#include <cstring>
#include <string_view>

namespace talvora {

// Returns a hash of the values' bytes. Their types must not have padding.
template <class... Values>
std::uint64_t hashOf(const Values&... values) {
  std::array<char, (sizeof(Values) + ...)> bytes;
  char* end = bytes.data();
  ((std::memcpy(end, &values, sizeof values), end += sizeof values), ...);
  return std::hash<std::string_view>()({bytes.data(), bytes.size()});
}

}  // namespace talvora
