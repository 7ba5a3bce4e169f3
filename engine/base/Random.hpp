#pragma once

#include <cstdint>
#include <random>

namespace talvora {

// A source of random numbers that is handed in, so that a test can fix what it yields.
class Random {
 public:
  explicit Random(std::uint64_t seed = 1) : generator_(seed) {}

  // A whole number from `low` up to, but not including, `high`; `low` where there is none.
  std::int64_t range(std::int64_t low, std::int64_t high) {
    return high <= low ? low : std::uniform_int_distribution<std::int64_t>(low, high - 1)(generator_);
  }
  float range(float low, float high) { return low + (high - low) * unit(); }
  float unit() { return std::uniform_real_distribution<float>(0, 1)(generator_); }
  std::uint64_t bits() { return generator_(); }

 private:
  std::mt19937_64 generator_;
};

}  // namespace talvora
