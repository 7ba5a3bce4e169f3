#include "engine/base/Masked.hpp"

#include <limits>

#include "engine/base/Random.hpp"

namespace talvora {

Masks Masks::current;

void Masks::randomise(Random& random) {
  const auto any = [&random]<class T>(T) {
    using Limits = std::numeric_limits<T>;
    return static_cast<T>(random.range(std::int64_t{Limits::min()}, std::int64_t{Limits::max()} + 1));
  };
  // The 64-bit masks are made from these 32-bit numbers, too, so their upper halves only repeat the sign bit.
  const auto any32 = [&random] {
    using Limits = std::numeric_limits<std::int32_t>;
    return static_cast<std::int32_t>(random.range(std::int64_t{Limits::min()}, std::int64_t{Limits::max()}));
  };
  Masks drawn;
  drawn.uint8 = any(std::uint8_t{});
  drawn.int8 = any(std::int8_t{});
  drawn.int16 = any(std::int16_t{});
  drawn.uint16 = any(std::uint16_t{});
  drawn.int32 = any32();
  drawn.uint32 = static_cast<std::uint32_t>(any32());
  drawn.int64 = any32();
  drawn.int64 |= any32();
  drawn.uint64 = static_cast<std::uint64_t>(std::int64_t{any32()});
  drawn.uint64 |= static_cast<std::uint64_t>(std::int64_t{any32()});
  current = drawn;
}

}  // namespace talvora
