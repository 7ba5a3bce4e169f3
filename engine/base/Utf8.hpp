#pragma once

#include <cstddef>
#include <string_view>

namespace talvora {

constexpr bool isContinuationByte(char byte) { return (static_cast<unsigned char>(byte) & 0xC0) == 0x80; }

// Returns the number of UTF-16 units of the character that starts with this byte, or 0 for a continuation byte.
constexpr std::size_t utf16Units(char byte) {
  if (isContinuationByte(byte)) return 0;
  return static_cast<unsigned char>(byte) >= 0xF0 ? 2 : 1;
}

constexpr std::size_t utf16Length(std::string_view text) {
  std::size_t units = 0;
  for (const char byte : text) units += utf16Units(byte);
  return units;
}

}  // namespace talvora
