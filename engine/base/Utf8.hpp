#pragma once

#include <cstddef>
#include <string_view>

namespace talvora {

// Whether a byte of UTF-8 belongs to the character before it.
constexpr bool continuesCharacter(char byte) { return (static_cast<unsigned char>(byte) & 0xC0) == 0x80; }

// What a byte of UTF-8 adds to the text's length in UTF-16: only the first one of a character counts.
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
