/*
 * Names the four directions and turns them by a quarter, also at compile time.
 */
#pragma once

#include <cstdint>

namespace talvora {

// Each direction has a bit of its own, and None has no bit set.
enum class TVDirection : std::int32_t { None = 0, Up = 1, Right = 2, Down = 4, Left = 8 };

// Rotates by 90 degrees. Returns Up for None.
constexpr TVDirection RotateRight(TVDirection direction) {
  switch (direction) {
    case TVDirection::Up:
      return TVDirection::Right;
    case TVDirection::Right:
      return TVDirection::Down;
    case TVDirection::Down:
      return TVDirection::Left;
    // Covers Left, which completes the circle, and None.
    default:
      return TVDirection::Up;
  }
}
constexpr TVDirection RotateLeft(TVDirection direction) {
  switch (direction) {
    case TVDirection::Up:
      return TVDirection::Left;
    case TVDirection::Down:
      return TVDirection::Right;
    case TVDirection::Left:
      return TVDirection::Down;
    // Covers Right and None.
    default:
      return TVDirection::Up;
  }
}

}  // namespace talvora
