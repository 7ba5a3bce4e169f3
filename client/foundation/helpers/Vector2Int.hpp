// Currently unused.
#pragma once

#include <cstdint>
#include <string>

namespace talvora {

// A pair of integers, equal if both match. ToString returns "x : 3 y : 4" for 3 and 4.
struct Vector2Int {
  std::int32_t x = 0, y = 0;
  bool operator==(const Vector2Int&) const = default;
  std::string ToString() const { return "x : " + std::to_string(x) + " y : " + std::to_string(y); }
};

}  // namespace talvora
