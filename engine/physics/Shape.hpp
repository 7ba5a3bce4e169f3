#pragma once

#include <array>
#include <optional>

#include "engine/base/Math.hpp"

namespace talvora {

// Sphere, capsule and box in one: a box of half axes, any of which may be nothing, thickened by a radius.
struct Shape {
  Vec3 centre{0};
  std::array<Vec3, 3> directions{Right, Up, Forward};  // of length 1
  Vec3 half{0};
  float radius = 0;

  Vec3 nearestOfCore(Vec3 point) const;
  Vec3 extent() const;  // half the size of the box that encloses the shape, along the world's axes
};

bool overlap(const Shape& a, const Shape& b);

// How far along the ray, and the surface's normal there. A ray that begins inside hits nothing.
struct ShapeHit {
  float distance;
  Vec3 normal;
};
std::optional<ShapeHit> hitSphere(const Ray& ray, Vec3 centre, float radius);
std::optional<ShapeHit> hitCapsule(const Ray& ray, Vec3 bottom, Vec3 top, float radius);  // the caps' centres
std::optional<ShapeHit> hitBox(const Ray& ray, const Shape& box);

// `inverse` is 1 / direction, with infinities.
bool rayMeetsBounds(Vec3 origin, Vec3 inverse, Vec3 min, Vec3 max, float maxDistance);

}  // namespace talvora
