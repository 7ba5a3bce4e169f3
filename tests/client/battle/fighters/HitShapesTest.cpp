/*
 * Checks the geometry of skill areas with plain offsets from the actor, without a world or
 * fighters. The cases lie just inside and just outside each border.
 */
#include <gtest/gtest.h>

#include "client/battle/fighters/skills/HitShapes.hpp"

namespace talvora {
namespace {

TEST(HitShapes, AFanWorksAcrossNorthAndIgnoresTheRadiusForItsAngle) {
  // The fan is 90 degrees wide around 350, so it covers 305 to 35 degrees. The target's radius
  // extends only the reach, to 6 + 0.5: at 36 degrees its edge would overlap the fan, but it is
  // outside.
  const struct {
    float heading, distance;
    bool isInside;
  } cases[] = {{10, 5, true},   {34, 5, true},     {36, 5, false},    {-54, 5, true},
               {-60, 5, false}, {350, 6.4f, true}, {350, 6.6f, false}};
  for (const auto& [heading, distance, isInside] : cases)
    EXPECT_EQ(IsInFan(DirectionOf(heading) * distance, 0.5f, 350, 90, 6), isInside) << heading << " " << distance;
  // A target exactly at the origin has no direction and counts as lying at -90 degrees.
  EXPECT_TRUE(IsInFan(Vec3(0), 0.5f, -90, 10, 6));
  EXPECT_FALSE(IsInFan(Vec3(0), 0.5f, 0, 10, 6));
}

TEST(HitShapes, ARectangleExtendsForwardAndIncludesTheRadius) {
  // The borders are 0.5 behind, 4 + 0.5 ahead and 2 / 2 + 0.5 to each side. The heading 150 is
  // perpendicular to 60.
  const struct {
    float ahead, aside;
    bool isInside;
  } cases[] = {{-0.4f, 0, true}, {-0.6f, 0, false}, {4.4f, 1.4f, true}, {4.6f, 0, false}, {2, -1.6f, false}};
  for (const auto& [ahead, aside, isInside] : cases)
    EXPECT_EQ(IsInRectangle(DirectionOf(60) * ahead + DirectionOf(150) * aside, 0.5f, 60, 2, 4), isInside) << ahead;
}

TEST(HitShapes, ACircleIgnoresHeights) {
  // Only x and z count, and the two radii add up to 12.
  EXPECT_TRUE(IsInCircle({11.9f, 50, 0}, 2, 10));
  EXPECT_FALSE(IsInCircle({0, 0, 12.1f}, 2, 10));
}

}  // namespace
}  // namespace talvora
