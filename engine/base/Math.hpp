#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <optional>
#include <string_view>

namespace talvora {

// The world is left-handed, with y up. Yaw 0 looks along +z, and a positive yaw turns towards +x.
using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Quat = glm::quat;
using Mat4 = glm::mat4;

inline constexpr Vec3 Up{0, 1, 0};
inline constexpr Vec3 Forward{0, 0, 1};
inline constexpr Vec3 Right{1, 0, 0};

// Components range from 0 to 1. Alpha isn't premultiplied.
struct Colour {
  float r = 1, g = 1, b = 1, a = 1;
  bool operator==(const Colour&) const = default;
  Colour withAlpha(float alpha) const { return {r, g, b, alpha}; }
};

// Parses #FFAA00 or, with alpha, #FFAA0080. Returns nothing for anything else.
std::optional<Colour> parseColour(std::string_view text);

// `min` is the lower left corner.
struct Rect {
  Vec2 min{0}, size{0};
  Vec2 max() const { return min + size; }
  Vec2 centre() const { return min + size * 0.5f; }
  bool contains(Vec2 p) const { return p.x >= min.x && p.y >= min.y && p.x < min.x + size.x && p.y < min.y + size.y; }
  bool operator==(const Rect&) const = default;
};

struct Ray {
  Vec3 origin{0};
  Vec3 direction{Forward};  // normalised
  Vec3 at(float distance) const { return origin + direction * distance; }
};

// The plane of all points p with dot(normal, p) = distance.
struct Plane {
  Vec3 normal{Up};
  float distance = 0;
  // Returns the distance along the ray to the plane. Empty if the ray is parallel to the plane or points away from it.
  std::optional<float> hit(const Ray& ray) const;
};

// Convert between rotations and angles in degrees. Roll (z) is applied first, then pitch (x), then yaw (y).
Quat fromEuler(Vec3 degrees);
Vec3 toEuler(const Quat& rotation);
// Returns the rotation that looks along `direction`, or the identity if the direction has no length.
Quat lookAlong(Vec3 direction, Vec3 up = Up);
float yawOf(Vec3 direction);  // degrees, 0 along +z

template <class T>
T lerp(const T& from, const T& to, float t) {
  return from + (to - from) * t;
}
inline Colour lerp(const Colour& a, const Colour& b, float t) {
  return {lerp(a.r, b.r, t), lerp(a.g, b.g, t), lerp(a.b, b.b, t), lerp(a.a, b.a, t)};
}

}  // namespace talvora
