/*
 * Computes an orthographic projection along the sun's direction. Two boxes are collected in the
 * sun's space, one around the meshes and one around the visible space between two heights. Their
 * overlap gives the width and height, but the depth comes from the meshes alone, so that a caster
 * outside the view still throws its shadow into it.
 */
#include "engine/visual/gl/ShadowBox.hpp"

#include <algorithm>
#include <cmath>
#include <glm/ext/matrix_clip_space.hpp>
#include <glm/gtc/matrix_inverse.hpp>

namespace talvora {
namespace {

struct Box {
  Vec3 min{std::numeric_limits<float>::max()}, max{std::numeric_limits<float>::lowest()};
  void add(Vec3 p) {
    min = glm::min(min, p);
    max = glm::max(max, p);
  }
};

void addBounds(Box& box, const Bounds& bounds, const Mat4& placement) {
  for (const Vec3& corner : bounds.corners()) box.add(Vec3(placement * Vec4(corner, 1)));
}

// Adds what lies between the heights of the line from `a` to `b`.
void addLine(Box& box, Vec3 a, Vec3 b, Heights heights, const Mat4& placement) {
  if (a.y > b.y) std::swap(a, b);
  if (a.y > heights.highest || b.y < heights.lowest) return;
  // The step is the movement per unit of height. On a line from height 0 to 10 with limits 2 and
  // 6, `a` moves up by 2 steps and `b` down by 4. The minimum avoids dividing by zero on level
  // lines.
  const Vec3 step = (b - a) / std::max(b.y - a.y, 1e-6f);
  box.add(Vec3(placement * Vec4(a + step * std::max(heights.lowest - a.y, 0.0f), 1)));
  box.add(Vec3(placement * Vec4(b - step * std::max(b.y - heights.highest, 0.0f), 1)));
}

// Lengths in steps of a sixth: a slow zoom changes the box now and then, not all the time.
float stepped(float length) { return std::exp2(std::ceil(std::log2(std::max(length, 0.01f)) * 4) / 4); }

}  // namespace

Mat4 shadowBox(const View& view, Heights heights, int texels) {
  const glm::mat3 turn = glm::transpose(glm::mat3_cast(lookAlong(view.environment.sun.direction)));
  const Mat4 toSun(turn);

  Box scene, sceneInCamera;
  for (const MeshDraw& draw : view.meshes) {
    addBounds(scene, draw.mesh->bounds(), toSun * draw.placement);
    addBounds(sceneInCamera, draw.mesh->bounds(), view.toCamera * draw.placement);
  }

  // What is seen, up to the farthest mesh.
  const Vec4 farthest = view.toClip * Vec4(0, 0, std::min(sceneInCamera.max.z, view.environment.shadowRange), 1);
  // Stays beyond the near plane at -1, or the near and far corners would coincide.
  const float farDepth = std::clamp(farthest.z / farthest.w, -0.99f, 1.0f);
  const Mat4 fromClip = glm::inverse(view.toClip * view.toCamera);
  Vec3 corners[8];
  for (int i = 0; i < 8; ++i) {
    const Vec4 corner = fromClip * Vec4(i & 1 ? 1 : -1, i & 2 ? 1 : -1, i & 4 ? farDepth : -1.0f, 1);
    corners[i] = Vec3(corner) / corner.w;
  }
  Box seen;
  for (int i = 0; i < 8; ++i) {
    for (const int side : {1, 2, 4}) {
      // Goes from a corner without the bit to the one with it, so each of the 12 edges is visited
      // once.
      if (!(i & side)) addLine(seen, corners[i], corners[i | side], heights, toSun);
    }
  }

  const Vec2 min = glm::max(Vec2(scene.min), Vec2(seen.min)), max = glm::min(Vec2(scene.max), Vec2(seen.max));
  // A width of 10 becomes 10.5 with the margin, then 2^3.5, about 11.3. Small changes thus keep
  // the same texel size, which the snapping below relies on.
  const Vec2 size(stepped((max.x - min.x) * 1.05f), stepped((max.y - min.y) * 1.05f));
  const Vec2 texel = size / float(texels);
  const Vec2 corner = glm::floor((min + max - size) * 0.5f / texel) * texel;
  return glm::orthoLH_NO(corner.x, corner.x + size.x, corner.y, corner.y + size.y, scene.min.z - 1, scene.max.z + 1) *
         toSun;
}

}  // namespace talvora
