/*
 * Tests circles, fans and rectangles against a fighter's circle by widening the shape by the
 * fighter's radius.
 */
#include "client/battle/fighters/skills/HitShapes.hpp"

#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

namespace talvora {

float GroundDistanceSquared(Vec3 from, Vec3 to) {
  const Vec3 between = to - from;
  return between.x * between.x + between.z * between.z;
}

// Yaw 0 points along z and yaw 90 along x.
Vec3 DirectionOf(float yaw) { return {std::sin(glm::radians(yaw)), 0, std::cos(glm::radians(yaw))}; }

bool IsInCircle(Vec3 offset, float radius, float circleRadius) {
  const float reach = radius + circleRadius;
  return GroundDistanceSquared(Vec3(0), offset) <= reach * reach;
}

bool IsInFan(Vec3 offset, float radius, float yaw, float opening, float fanRadius) {
  constexpr float HeadingOfTheOrigin = 270;
  // A zero offset has no heading, so a fixed one stands in.
  const float heading = offset.x == 0 && offset.z == 0 ? HeadingOfTheOrigin : yawOf(offset);
  // The remainder wraps the difference: heading 350 and yaw 10 are 20 degrees apart, not 340.
  return IsInCircle(offset, radius, fanRadius) && std::abs(std::remainder(heading - yaw, 360.0f)) <= opening / 2;
}

bool IsInRectangle(Vec3 offset, float radius, float yaw, float width, float length) {
  const Vec3 along = DirectionOf(yaw);
  // Splits the offset into parts along and across the rectangle's direction.
  const float ahead = glm::dot(offset, along), aside = offset.x * along.z - offset.z * along.x;
  return ahead >= -radius && ahead <= radius + length && std::abs(aside) <= radius + width / 2;
}

}  // namespace talvora
