#include "engine/visual/PaintedArea.hpp"

#include <limits>

namespace talvora {

Rect paintedArea(const View& view) {
  const Vec2 first = view.pixels.min, last = view.pixels.max();
  Vec2 min(std::numeric_limits<float>::max()), max(std::numeric_limits<float>::lowest());
  const Mat4 toClip = view.toClip * view.toCamera;
  const auto add = [&](const Vec4& clip) {
    if (clip.w <= 0) {  // behind the camera: it may reach anywhere
      min = first;
      max = last;
      return;
    }
    const Vec2 pixel = first + (Vec2(clip) / clip.w * 0.5f + 0.5f) * view.pixels.size;
    min = glm::min(min, pixel);
    max = glm::max(max, pixel);
  };
  if (view.clear) {
    min = first;
    max = last;
  } else {
    for (const MeshDraw& draw : view.meshes) {
      const Mat4 placed = toClip * draw.placement;
      for (const Vec3& corner : draw.mesh->bounds().corners()) add(placed * Vec4(corner, 1));
    }
    for (const ShapeVertex& vertex : view.vertices) add(toClip * Vec4(vertex.position, 1));
  }
  if (view.clip) {
    min = glm::max(min, glm::round(view.clip->min));
    max = glm::min(max, glm::round(view.clip->max()));
  }
  min = glm::max(glm::floor(min), first);
  max = glm::min(glm::ceil(max), last);
  return {min, glm::max(max - min, Vec2(0))};
}

}  // namespace talvora
