/*
 * Checks for signed and unsigned integers of 8 to 64 bits that Masked stores other bytes than the
 * plain value, yet compares and calculates like it. The fixture sets the shared masks before a
 * test and resets them afterwards.
 */
#include <gtest/gtest.h>

#include <cstring>
#include <limits>

#include "engine/base/Masked.hpp"
#include "engine/base/Random.hpp"

namespace talvora {
namespace {

template <class T>
class MaskedTest : public testing::Test {
 protected:
  MaskedTest() {
    // The fixed seed repeats the same masks in each run, so the comparison of bytes below can't
    // fail by chance.
    Random random(7);
    Masks::randomise(random);
  }
  ~MaskedTest() override { Masks::current = {}; }
};

using Widths = testing::Types<std::int8_t, std::uint8_t, std::int16_t, std::uint16_t, std::int32_t, std::uint32_t,
                              std::int64_t, std::uint64_t>;
TYPED_TEST_SUITE(MaskedTest, Widths);

TYPED_TEST(MaskedTest, HidesAndReturnsItsValue) {
  using Limits = std::numeric_limits<TypeParam>;
  for (const TypeParam value : {Limits::min(), TypeParam{0}, TypeParam{1}, Limits::max()}) {
    const Masked<TypeParam> masked(value);
    EXPECT_EQ(masked, value);
    EXPECT_NE(std::memcmp(&masked, &value, sizeof value), 0);
  }
  EXPECT_EQ(Masked<TypeParam>(), TypeParam{0});
}

TYPED_TEST(MaskedTest, SumsWrapAround) {
  using Limits = std::numeric_limits<TypeParam>;
  Masked<TypeParam> masked(Limits::max());
  // One above the maximum is the minimum: 127 becomes -128 with 8 signed bits, and 255 becomes 0
  // with 8 unsigned ones.
  EXPECT_EQ(++masked, Limits::min());
  EXPECT_EQ(--masked, Limits::max());
  masked = 5;
  masked += 3;
  masked -= 1;
  EXPECT_EQ(masked, TypeParam{7});
}

}  // namespace
}  // namespace talvora
