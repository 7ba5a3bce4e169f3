#pragma once

#include "engine/base/Math.hpp"

namespace talvora {

// The ground plan of a fight: heights don't count. Angles are yaws in degrees. `offset` leads from a shape's origin to
// the centre of a body, which is inside as soon as its `radius` touches the shape.

float GroundDistanceSquared(Vec3 from, Vec3 to);
Vec3 DirectionOf(float yaw);

bool IsInCircle(Vec3 offset, float radius, float circleRadius);
// Only the body's centre counts for the opening angle.
bool IsInFan(Vec3 offset, float radius, float yaw, float opening, float fanRadius);
// The rectangle starts at the origin and runs along the yaw.
bool IsInRectangle(Vec3 offset, float radius, float yaw, float width, float length);

}  // namespace talvora
