/*
 * Takes points from world to camera to clip space and on to the viewport or screen, and back
 * again. The matrices are left-handed, so camera z grows forwards, and clip depth runs from -1 at
 * the near plane to 1 at the far plane. ray() and planes() rely on that range.
 */
#include "engine/visual/Projection.hpp"

#include <glm/ext/matrix_clip_space.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/matrix_access.hpp>
#include <glm/gtc/matrix_inverse.hpp>
#include <glm/trigonometric.hpp>

namespace talvora {

Mat4 Projection::perspective(float verticalDegrees, float aspect, float nearest, float farthest) {
  return glm::perspectiveLH_NO(glm::radians(verticalDegrees), aspect, nearest, farthest);
}

Mat4 Projection::orthographic(float halfHeight, float aspect, float nearest, float farthest) {
  return glm::orthoLH_NO(-halfHeight * aspect, halfHeight * aspect, -halfHeight, halfHeight, nearest, farthest);
}

Vec3 Projection::toViewport(Vec3 world) const {
  const Vec4 seen = toCamera * Vec4(world, 1);
  const Vec4 clip = toClip * seen;
  // A point level with a perspective camera has w = 0 and is put at the centre. Behind the camera
  // w is negative, which mirrors x and y, so check z before using them.
  const Vec2 place = clip.w != 0 ? Vec2(clip) / clip.w : Vec2(0);
  return {place * 0.5f + 0.5f, seen.z};
}

Vec3 Projection::toScreen(Vec3 world) const { return toViewport(world) * Vec3(screen, 1); }

Vec3 Projection::fromViewport(Vec3 viewport) const {
  // The point's distance determines its z and w in clip space, which are needed to invert the projection.
  const Vec4 onAxis = toClip * Vec4(0, 0, viewport.z, 1);
  const Vec4 clip(Vec2(viewport) * 2.0f - 1.0f, 0, 1);
  // Multiplying by w undoes the perspective division: at distance 5, w is 5, and a clip x of 0.5
  // becomes 2.5.
  const Vec4 seen = glm::inverse(toClip) * Vec4(clip.x * onAxis.w, clip.y * onAxis.w, onAxis.z, onAxis.w);
  return Vec3(glm::inverse(toCamera) * Vec4(Vec3(seen) / seen.w, 1));
}

Vec3 Projection::fromScreen(Vec3 point) const { return fromViewport(point / Vec3(screen, 1)); }

Ray Projection::ray(Vec2 screenPoint) const {
  const Vec2 clip = screenPoint / screen * 2.0f - 1.0f;
  const Mat4 toWorld = glm::inverse(toClip * toCamera);
  // Unprojects two depths under the same pixel, which works for perspective and orthographic
  // cameras alike.
  const Vec4 from = toWorld * Vec4(clip, -1, 1), to = toWorld * Vec4(clip, 0, 1);
  const Vec3 origin = Vec3(from) / from.w;
  return {origin, glm::normalize(Vec3(to) / to.w - origin)};
}

std::array<Vec4, 6> Projection::planes() const {
  const Mat4 all = toClip * toCamera;
  const Vec4 x = glm::row(all, 0), y = glm::row(all, 1), z = glm::row(all, 2), w = glm::row(all, 3);
  // A visible point has -w <= x <= w, so w + x and w - x are both at least 0. The same holds for y
  // and z.
  std::array<Vec4, 6> planes{w + x, w - x, w + y, w - y, w + z, w - z};
  // Gives the normals length 1, so that the dot products are distances in world units.
  for (Vec4& plane : planes) plane /= glm::length(Vec3(plane));
  return planes;
}

}  // namespace talvora
