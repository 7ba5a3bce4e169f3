#pragma once

#include <cstdint>
#include <random>

namespace talvora {

// A random number generator. Pass it to the code that needs one, so that tests can set the seed.
class Random {
 public:
  explicit Random(std::uint64_t seed = 1) : generator_(seed) {}

  // Returns an integer from `low` up to, but not including, `high`. Returns `low` if the range is empty.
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
