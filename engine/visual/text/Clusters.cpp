#include "engine/visual/text/Font.hpp"

namespace talvora {
namespace {

constexpr char32_t Joiner = 0x200d;

bool isBetween(char32_t c, char32_t first, char32_t last) { return c >= first && c <= last; }
bool isFlagLetter(char32_t c) { return isBetween(c, 0x1f1e6, 0x1f1ff); }

// Marks that stand above, below or after the letter before them.
bool extends(char32_t c) {
  return isBetween(c, 0x300, 0x36f) || isBetween(c, 0xe31, 0xe31) || isBetween(c, 0xe33, 0xe3a) ||
         isBetween(c, 0xe47, 0xe4e) || isBetween(c, 0x3099, 0x309a) || isBetween(c, 0x20d0, 0x20ff) ||
         isBetween(c, 0xfe00, 0xfe0f) || isBetween(c, 0x1f3fb, 0x1f3ff) || isBetween(c, 0xe0020, 0xe007f) ||
         c == Joiner;
}

}  // namespace

char32_t firstCodePoint(std::string_view text, std::size_t& length) {
  constexpr char32_t broken = 0xfffd;
  length = text.empty() ? 0 : 1;
  if (text.empty()) return 0;
  const auto lead = static_cast<unsigned char>(text[0]);
  if (lead < 0x80) return lead;
  const std::size_t bytes = lead >= 0xf0 ? 4 : lead >= 0xe0 ? 3 : 2;
  if (lead < 0xc2 || lead > 0xf4 || text.size() < bytes) return broken;
  char32_t code = lead & (0xff >> (bytes + 1));
  for (std::size_t i = 1; i < bytes; ++i) {
    const auto next = static_cast<unsigned char>(text[i]);
    if ((next & 0xc0) != 0x80) return broken;
    code = code << 6 | (next & 0x3f);
  }
  length = bytes;
  return code;
}

std::string_view firstCluster(std::string_view text) {
  std::size_t length = 0;
  char32_t before = firstCodePoint(text, length);
  const bool startsFlag = isFlagLetter(before);
  std::size_t end = length;
  if (before < 0x20) return text.substr(0, end);
  for (int count = 1; end < text.size(); ++count) {
    const char32_t next = firstCodePoint(text.substr(end), length);
    const bool isFlag = startsFlag && count == 1 && isFlagLetter(next);
    if (!isFlag && before != Joiner && !extends(next)) break;
    before = next;
    end += length;
  }
  return text.substr(0, end);
}

}  // namespace talvora
