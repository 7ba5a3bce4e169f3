#pragma once

#include <cstddef>
#include <string_view>

namespace talvora {

// True for a UTF-8 continuation byte.
constexpr bool continuesCharacter(char byte) { return (static_cast<unsigned char>(byte) & 0xC0) == 0x80; }

// Returns how many UTF-16 units the character takes that begins with this byte. Returns 0 for continuation bytes.
constexpr std::size_t utf16Units(char byte) {
  if (continuesCharacter(byte)) return 0;
  return static_cast<unsigned char>(byte) >= 0xF0 ? 2 : 1;
}

constexpr std::size_t utf16Length(std::string_view text) {
  std::size_t units = 0;
  for (const char byte : text) units += utf16Units(byte);
  return units;
}

}  // namespace talvora
