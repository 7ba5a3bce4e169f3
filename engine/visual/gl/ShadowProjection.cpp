#include "engine/visual/gl/ShadowProjection.hpp"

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

Box boundsOf(const std::vector<MeshDraw>& meshes, const Mat4& fromWorld) {
  Box box;
  for (const MeshDraw& draw : meshes) {
    const Mat4 placement = fromWorld * draw.placement;
    for (const Vec3& corner : draw.mesh->bounds().corners()) box.add(Vec3(placement * Vec4(corner, 1)));
  }
  return box;
}

// Extends the box by the part of the line from `a` to `b` that lies between the two heights.
void addLine(Box& box, Vec3 a, Vec3 b, Heights heights, const Mat4& fromWorld) {
  if (a.y > b.y) std::swap(a, b);
  if (a.y > heights.highest || b.y < heights.lowest) return;
  const Vec3 step = (b - a) / std::max(b.y - a.y, 1e-6f);
  box.add(Vec3(fromWorld * Vec4(a + step * std::max(heights.lowest - a.y, 0.0f), 1)));
  box.add(Vec3(fromWorld * Vec4(b - step * std::max(b.y - heights.highest, 0.0f), 1)));
}

// Returns the bounds of the visible space between the two heights, up to the farthest mesh.
Box boundsOfView(const View& view, Heights heights, const Mat4& fromWorld) {
  const float farthest = std::min(boundsOf(view.meshes, view.toCamera).max.z, view.environment.shadowRange);
  const Vec4 inClip = view.toClip * Vec4(0, 0, farthest, 1);
  const float farDepth = std::clamp(inClip.z / inClip.w, -0.99f, 1.0f);

  const Mat4 clipToWorld = glm::inverse(view.toClip * view.toCamera);
  Vec3 corners[8];
  for (int i = 0; i < 8; ++i) {
    const Vec4 corner = clipToWorld * Vec4(i & 1 ? 1 : -1, i & 2 ? 1 : -1, i & 4 ? farDepth : -1.0f, 1);
    corners[i] = Vec3(corner) / corner.w;
  }
  Box box;
  for (int i = 0; i < 8; ++i) {
    for (const int side : {1, 2, 4}) {
      if (!(i & side)) addLine(box, corners[i], corners[i | side], heights, fromWorld);
    }
  }
  return box;
}

// Rounds up in steps of about 20 %, so that the shadow map's area rarely changes while the camera zooms.
float roundUpInSteps(float length) { return std::exp2(std::ceil(std::log2(std::max(length, 0.01f)) * 4) / 4); }

}  // namespace

Mat4 shadowProjection(const View& view, Heights heights, int texels) {
  const Mat4 toSun(glm::transpose(glm::mat3_cast(lookAlong(view.environment.sun.direction))));
  const Box scene = boundsOf(view.meshes, toSun), seen = boundsOfView(view, heights, toSun);
  const Vec2 min = glm::max(Vec2(scene.min), Vec2(seen.min)), max = glm::min(Vec2(scene.max), Vec2(seen.max));
  const Vec2 size(roundUpInSteps((max.x - min.x) * 1.05f), roundUpInSteps((max.y - min.y) * 1.05f));
  const Vec2 texel = size / float(texels);
  const Vec2 corner = glm::floor((min + max - size) * 0.5f / texel) * texel;
  return glm::orthoLH_NO(corner.x, corner.x + size.x, corner.y, corner.y + size.y, scene.min.z - 1, scene.max.z + 1) *
         toSun;
}

}  // namespace talvora
