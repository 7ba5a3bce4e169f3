#pragma once

#include <concepts>
#include <cstdint>
#include <type_traits>

namespace talvora {

class Random;

// The random numbers that hide all Masked values, one for each integer type. They hide nothing until randomise() is
// called.
struct Masks {
  std::uint8_t uint8 = 0;
  std::int8_t int8 = 0;
  std::int16_t int16 = 0;
  std::uint16_t uint16 = 0;
  std::int32_t int32 = 0;
  std::uint32_t uint32 = 0;
  std::int64_t int64 = 0;
  std::uint64_t uint64 = 0;

  static Masks current;
  // Sets random masks. Call it once at startup, because values that are already masked would change.
  static void randomise(Random& random);

  template <std::integral T>
  T of() const {
    if constexpr (std::is_signed_v<T>) {
      if constexpr (sizeof(T) == 1)
        return int8;
      else if constexpr (sizeof(T) == 2)
        return int16;
      else if constexpr (sizeof(T) == 4)
        return int32;
      else
        return int64;
    } else {
      if constexpr (sizeof(T) == 1)
        return uint8;
      else if constexpr (sizeof(T) == 2)
        return uint16;
      else if constexpr (sizeof(T) == 4)
        return uint32;
      else
        return uint64;
    }
  }
};

// Masks a plain value, and unmasks a masked one.
template <std::integral T>
T applyMask(T value) {
  return static_cast<T>(value ^ Masks::current.of<T>());
}

// An integer that is stored masked, so that cheating tools can't find it in memory. Use it like a plain number.
// Overflow wraps around.
template <std::integral T>
class Masked {
 public:
  Masked() : Masked(T{}) {}
  Masked(T value) : masked_(applyMask(value)) {}
  operator T() const { return applyMask(masked_); }

  Masked& operator+=(T value) { return *this = wrap(bits(*this) + bits(value)); }
  Masked& operator-=(T value) { return *this = wrap(bits(*this) - bits(value)); }
  Masked& operator++() { return *this += 1; }
  Masked& operator--() { return *this -= 1; }

 private:
  static std::uint64_t bits(T value) { return static_cast<std::uint64_t>(value); }
  static T wrap(std::uint64_t value) { return static_cast<T>(value); }

  T masked_;
};

}  // namespace talvora
