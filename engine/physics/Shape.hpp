#pragma once

#include <array>
#include <optional>

#include "engine/base/Math.hpp"

namespace talvora {

// A box with rounded edges. Also represents spheres and capsules: `half` is half the size of the core, which can be 0
// on any axis, and `radius` is added on all sides.
struct Shape {
  Vec3 centre{0};
  std::array<Vec3, 3> directions{Right, Up, Forward};  // normalised
  Vec3 half{0};
  float radius = 0;

  Vec3 nearestPointOfCore(Vec3 point) const;
  Vec3 extent() const;  // half the size of the bounding box in world space
};

bool overlap(const Shape& a, const Shape& b);

// The result of the functions below. They return nothing if the ray misses the shape or starts inside it.
struct ShapeHit {
  float distance;
  Vec3 normal;
};
std::optional<ShapeHit> hitSphere(const Ray& ray, Vec3 centre, float radius);
// `bottom` and `top` are the centres of the caps.
std::optional<ShapeHit> hitCapsule(const Ray& ray, Vec3 bottom, Vec3 top, float radius);
std::optional<ShapeHit> hitBox(const Ray& ray, const Shape& box);

// `inverse` is 1 / direction; components may be infinite.
bool rayHitsBounds(Vec3 origin, Vec3 inverse, Vec3 min, Vec3 max, float maxDistance);

}  // namespace talvora
