#pragma once

#include "engine/base/Math.hpp"

namespace talvora {

// Hit tests in the ground plane; heights are ignored. Angles are yaws in degrees. `offset` is the vector from the
// shape's origin to the centre of a fighter, and `radius` the fighter's radius. Touching the shape counts as a hit.

float GroundDistanceSquared(Vec3 from, Vec3 to);
Vec3 DirectionOf(float yaw);

bool IsInCircle(Vec3 offset, float radius, float circleRadius);
// True if a fighter at `offset` touches the fan, and its centre is within the opening angle.
bool IsInFan(Vec3 offset, float radius, float yaw, float opening, float fanRadius);
// The rectangle begins at the origin and extends along `yaw`.
bool IsInRectangle(Vec3 offset, float radius, float yaw, float width, float length);

}  // namespace talvora
