/*
 * Computes overlaps between rounded boxes and where rays enter spheres, capsules and boxes.
 * overlap() reduces each shape to its core and compares the distance between the cores with the
 * sum of the radii. The ray functions return the entry point, while rayHitsBounds() is only a
 * cheap filter that also accepts a ray starting inside the bounds.
 */
#include "engine/physics/Shape.hpp"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

namespace talvora {

Vec3 Shape::nearestPointOfCore(Vec3 point) const {
  Vec3 nearest = centre;
  for (int i = 0; i < 3; ++i) {
    // Clamps the offset separately along each axis. For a core with half (0, 1, 0) at the origin,
    // the point (3, 5, 0) gives (0, 1, 0).
    if (half[i] > 0) nearest += directions[i] * std::clamp(glm::dot(point - centre, directions[i]), -half[i], half[i]);
  }
  return nearest;
}

Vec3 Shape::extent() const {
  // Adds up how far each half axis reaches along the world axes. A cube with half 1 turned by 45
  // degrees around Up reaches about 1.41 in x and z, and 1 in y.
  return glm::abs(directions[0]) * half.x + glm::abs(directions[1]) * half.y + glm::abs(directions[2]) * half.z +
         radius;
}

// A shape's core is its box without the radius. Repeatedly finds the point of one core that is nearest to the last
// point on the other core. This converges to the smallest distance between the cores.
bool overlap(const Shape& a, const Shape& b) {
  constexpr int MaxRounds = 24;
  // The tolerance is needed for shapes without a radius, whose gap may approach 0 without reaching
  // it.
  const float reach = a.radius + b.radius + 1e-4f;
  Vec3 onA = a.nearestPointOfCore(b.centre);
  float gap = std::numeric_limits<float>::max();
  for (int i = 0; i < MaxRounds; ++i) {
    const Vec3 onB = b.nearestPointOfCore(onA);
    onA = a.nearestPointOfCore(onB);
    const float now = glm::distance(onA, onB);
    if (now <= reach) return true;
    // The gap can't grow from round to round. Once a round shortens it by less than 0.01 percent,
    // it counts as final and the shapes as separate.
    if (gap - now < now * 1e-4f) return false;
    gap = now;
  }
  return false;
}

std::optional<ShapeHit> hitSphere(const Ray& ray, Vec3 centre, float radius) {
  const Vec3 toRay = ray.origin - centre;
  // Expects a normalised direction, because the quadratic equation's leading factor is taken as 1.
  // From 5 units away, straight at a sphere of radius 1: along = -5, outside = 24, root = 1,
  // distance = 4.
  const float along = glm::dot(toRay, ray.direction);
  const float outside = glm::dot(toRay, toRay) - radius * radius;
  const float root = along * along - outside;
  // Rejects rays that start inside, point away from the centre or pass by.
  if (outside <= 0 || along > 0 || root < 0) return {};
  const float distance = -along - std::sqrt(root);
  return ShapeHit{distance, glm::normalize(ray.at(distance) - centre)};
}

std::optional<ShapeHit> hitCapsule(const Ray& ray, Vec3 bottom, Vec3 top, float radius) {
  const Vec3 axis = top - bottom;
  const float length = glm::dot(axis, axis);
  // Without a length the capsule is a sphere, and the divisions below would fail.
  if (length == 0) return hitSphere(ray, bottom, radius);
  const Vec3 toRay = ray.origin - bottom;
  const float share = std::clamp(glm::dot(toRay, axis) / length, 0.0f, 1.0f);
  if (glm::distance(toRay, axis * share) <= radius) return {};

  // Tests an infinitely long cylinder first. If that is hit beyond the capsule's ends, tests the caps.
  const Vec3 across = ray.direction - axis * (glm::dot(ray.direction, axis) / length);
  // Without their parts along the axis, the ray and its start reduce the cylinder to a circle
  // test.
  const Vec3 start = toRay - axis * (glm::dot(toRay, axis) / length);
  const float a = glm::dot(across, across), b = glm::dot(across, start), c = glm::dot(start, start) - radius * radius;
  // `a` is close to 0 if the ray runs along the axis; then only the caps can be hit.
  if (const float root = b * b - a * c; a > 1e-9f && root >= 0) {
    const float distance = (-b - std::sqrt(root)) / a;
    const float height = glm::dot(toRay + ray.direction * distance, axis) / length;
    if (distance >= 0 && height >= 0 && height <= 1) {
      return ShapeHit{distance, glm::normalize(start + across * distance)};
    }
  }
  const auto low = hitSphere(ray, bottom, radius), high = hitSphere(ray, top, radius);
  return !low || (high && high->distance < low->distance) ? high : low;
}

std::optional<ShapeHit> hitBox(const Ray& ray, const Shape& box) {
  float enter = -std::numeric_limits<float>::infinity(), leave = std::numeric_limits<float>::infinity();
  Vec3 normal{0};
  for (int i = 0; i < 3; ++i) {
    const float from = glm::dot(ray.origin - box.centre, box.directions[i]);
    const float speed = glm::dot(ray.direction, box.directions[i]);
    // The ray is parallel to these two faces: it misses if it starts outside them, otherwise they
    // don't limit it.
    if (std::abs(speed) < 1e-8f) {
      if (std::abs(from) > box.half[i]) return {};
      continue;
    }
    const float side = speed > 0 ? -1.0f : 1.0f;
    // The ray is inside the box between the last entry and the first exit. With half 1, from = -5
    // and speed 1, it enters at 4 and leaves at 6.
    if (const float distance = (side * box.half[i] - from) / speed; distance > enter) {
      enter = distance;
      normal = box.directions[i] * side;
    }
    leave = std::min(leave, (-side * box.half[i] - from) / speed);
  }
  if (enter < 0 || enter > leave) return {};
  return ShapeHit{enter, normal};
}

bool rayHitsBounds(Vec3 origin, Vec3 inverse, Vec3 min, Vec3 max, float maxDistance) {
  float enter = 0, leave = maxDistance;
  for (int i = 0; i < 3; ++i) {
    // Handled separately because 0 times infinity is NaN if the origin lies exactly on a face.
    if (std::isinf(inverse[i])) {
      if (origin[i] < min[i] || origin[i] > max[i]) return false;
      continue;
    }
    const float a = (min[i] - origin[i]) * inverse[i], b = (max[i] - origin[i]) * inverse[i];
    enter = std::max(enter, std::min(a, b));
    leave = std::min(leave, std::max(a, b));
  }
  return enter <= leave;
}

}  // namespace talvora
