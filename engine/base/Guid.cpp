/*
 * Fills a fixed text pattern with random hexadecimal digits, taking four bits for each digit from
 * 64-bit draws.
 */
#include "engine/base/Guid.hpp"

#include <cstdint>

#include "engine/base/Random.hpp"

namespace talvora {

std::string makeGuid(Random& random) {
  static constexpr char hex[] = "0123456789abcdef";
  std::string text = "xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx";  // 4 and y mark the identifier as random
  std::uint64_t bits = 0;
  int left = 0;
  for (char& c : text) {
    if (c != 'x' && c != 'y') continue;
    if (left == 0) {
      bits = random.bits();
      left = 16;
    }
    const auto digit = bits & 15;
    // A y becomes 8, 9, a or b: a digit of 14 gives 8 + 14 % 4 = 10, so a.
    c = hex[c == 'y' ? 8 + digit % 4 : digit];
    bits >>= 4;
    --left;
  }
  return text;
}

}  // namespace talvora
