/*
 * Checks the conversions between Euler angles in degrees, rotations and directions, with
 * tolerances for rounding.
 */
#include <gtest/gtest.h>

#include "engine/base/Math.hpp"

namespace talvora {
namespace {

TEST(Math, EulerAnglesSurviveConversion) {
  // The angles around x stay within 90 degrees, because beyond that the same rotation may come
  // back as other numbers.
  for (const Vec3 degrees : {Vec3(0), Vec3(30, 60, 10), Vec3(-80, 179, -45), Vec3(0, -90, 0), Vec3(45, 0, 0)}) {
    const Vec3 back = toEuler(fromEuler(degrees));
    EXPECT_NEAR(back.x, degrees.x, 0.01f);
    EXPECT_NEAR(back.y, degrees.y, 0.01f);
    EXPECT_NEAR(back.z, degrees.z, 0.01f);
  }
}

TEST(Math, LookAlongTurnsForwardToTheDirection) {
  // Straight up and down are special: such a direction has no horizontal part from which a yaw
  // could follow.
  for (const Vec3 direction : {Vec3(1, 0, 0), Vec3(0, 0, -1), Vec3(0, 1, 0), Vec3(0, -1, 0), Vec3(0.6f, 0, 0.8f)}) {
    const Vec3 forward = lookAlong(direction) * Forward;
    EXPECT_NEAR(forward.x, direction.x, 1e-4f);
    EXPECT_NEAR(forward.y, direction.y, 1e-4f);
    EXPECT_NEAR(forward.z, direction.z, 1e-4f);
  }
  EXPECT_NEAR(yawOf(Vec3(1, 0, 0)), 90, 1e-4f);
}

}  // namespace
}  // namespace talvora
