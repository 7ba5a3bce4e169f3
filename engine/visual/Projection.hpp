#pragma once

#include <array>

#include "engine/base/Math.hpp"

namespace talvora {

// Converts between the world and a camera's picture. Screen points are pixels from the lower left, viewport points
// range from (0, 0) to (1, 1). Their z is the distance in front of the camera, negative behind it.
struct Projection {
  Mat4 toCamera{1};
  Mat4 toClip{1};  // from camera space
  Vec2 screen{1280, 720};

  static Mat4 perspective(float verticalDegrees, float aspect, float nearest, float farthest);
  static Mat4 orthographic(float halfHeight, float aspect, float nearest, float farthest);

  Vec3 toViewport(Vec3 world) const;
  Vec3 toScreen(Vec3 world) const;
  Vec3 fromViewport(Vec3 viewport) const;
  Vec3 fromScreen(Vec3 point) const;
  Ray ray(Vec2 screenPoint) const;  // starts on the camera's near plane

  // Returns the planes around the visible volume. Their dot product with (x, y, z, 1) is negative for points outside.
  std::array<Vec4, 6> planes() const;
};

}  // namespace talvora
