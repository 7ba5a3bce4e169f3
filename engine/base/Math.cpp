/*
 * Parses colours, intersects rays with planes, and converts between rotations, angles and
 * directions. fromEuler() and toEuler() must keep the same order of axes, or a round trip would
 * change the rotation.
 */
#include "engine/base/Math.hpp"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

namespace talvora {

std::optional<Colour> parseColour(std::string_view text) {
  if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return std::nullopt;
  std::uint32_t value = 0;
  const char* const end = text.data() + text.size();
  if (std::from_chars(text.data() + 1, end, value, 16).ptr != end) return std::nullopt;
  // Adds an opaque alpha, so that both forms unpack alike: #FFAA00 becomes 0xFFAA00FF, and
  // part(16) gives 0xAA / 255, about 0.67.
  if (text.size() == 7) value = value << 8 | 255;
  const auto part = [value](int shift) { return static_cast<float>(value >> shift & 255) / 255; };
  return Colour{part(24), part(16), part(8), part(0)};
}

std::optional<float> Plane::hit(const Ray& ray) const {
  const float slope = glm::dot(normal, ray.direction);
  if (std::abs(slope) < 1e-6f) return std::nullopt;
  // Solves dot(normal, origin + along * direction) = distance. For the ground plane, a ray from
  // height 10 with a direction.y of -0.5 gives (0 - 10) / -0.5 = 20.
  const float along = (distance - glm::dot(normal, ray.origin)) / slope;
  if (along < 0) return std::nullopt;
  return along;
}

Quat fromEuler(Vec3 degrees) {
  const Vec3 r = glm::radians(degrees);
  return glm::angleAxis(r.y, Up) * glm::angleAxis(r.x, Right) * glm::angleAxis(r.z, Forward);
}

Vec3 toEuler(const Quat& q) {
  // Rounding can push the sine slightly past 1, where asin would return NaN.
  const float sinPitch = std::clamp(2 * (q.w * q.x - q.y * q.z), -1.0f, 1.0f);
  const float pitch = std::asin(sinPitch);
  if (std::abs(sinPitch) > 0.99999f) {  // looking straight up or down, roll can't be told from yaw
    return glm::degrees(Vec3(pitch, 2 * std::atan2(q.y, q.w), 0));
  }
  const float yaw = std::atan2(2 * (q.x * q.z + q.w * q.y), 1 - 2 * (q.x * q.x + q.y * q.y));
  const float roll = std::atan2(2 * (q.x * q.y + q.w * q.z), 1 - 2 * (q.x * q.x + q.z * q.z));
  return glm::degrees(Vec3(pitch, yaw, roll));
}

Quat lookAlong(Vec3 direction, Vec3 up) {
  if (glm::dot(direction, direction) < 1e-12f) return Quat(1, 0, 0, 0);
  const Vec3 forward = glm::normalize(direction);
  Vec3 right = glm::cross(up, forward);
  // The cross product vanishes if `up` is parallel to the direction, and couldn't be normalised.
  // Steep directions then use Right, because Up may be parallel to them, too.
  if (glm::dot(right, right) < 1e-10f) right = std::abs(forward.y) > 0.5f ? Right : glm::cross(Up, forward);
  right = glm::normalize(right);
  return glm::normalize(glm::quat_cast(glm::mat3(right, glm::cross(forward, right), forward)));
}

float yawOf(Vec3 direction) { return glm::degrees(std::atan2(direction.x, direction.z)); }

}  // namespace talvora
