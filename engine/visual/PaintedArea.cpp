/*
 * Estimates which pixels a view can touch by projecting points to the screen and keeping their
 * bounding rectangle. Area gathers the points, and toWholePixels() then clips and rounds the
 * result. Meshes are represented by the eight corners of their bounds, so an area can be larger
 * than what is really drawn.
 */
#include "engine/visual/PaintedArea.hpp"

#include <algorithm>
#include <glm/common.hpp>
#include <limits>
#include <span>

namespace talvora {
namespace {

// The bounding rectangle, on the screen, of all points added to it.
class Area {
 public:
  explicit Area(const View& view) : view_(view), toClip_(view.toClip * view.toCamera) {}

  void add(const Vec3& point) {
    const Vec4 clip = toClip_ * Vec4(point, 1);
    if (clip.w <= 0) return addWholeView();  // behind the camera, so the shape may be visible anywhere
    // Maps clip space from -1..1 to 0..1 and then to pixels: x = 0.5 becomes 0.75, which is pixel
    // 700 in a view that starts at 100 and is 800 wide.
    const Vec2 pixel = view_.pixels.min + (Vec2(clip) / clip.w * 0.5f + 0.5f) * view_.pixels.size;
    min_ = glm::min(min_, pixel);
    max_ = glm::max(max_, pixel);
  }
  void addWholeView() {
    min_ = view_.pixels.min;
    max_ = view_.pixels.max();
  }

  Rect toWholePixels() const {
    Vec2 min = min_, max = max_;
    if (view_.clip) {
      min = glm::max(min, glm::round(view_.clip->min));
      max = glm::min(max, glm::round(view_.clip->max()));
    }
    // Rounds outwards so that partly covered pixels count: 10.3 to 19.2 becomes 10 to 20. If no
    // point was added, max is still below min, and the size becomes 0.
    min = glm::max(glm::floor(min), view_.pixels.min);
    max = glm::min(glm::ceil(max), view_.pixels.max());
    return {min, glm::max(max - min, Vec2(0))};
  }

 private:
  const View& view_;
  const Mat4 toClip_;
  Vec2 min_{std::numeric_limits<float>::max()}, max_{std::numeric_limits<float>::lowest()};
};

// Rectangles that only share an edge don't overlap.
bool overlaps(Rect a, Rect b) {
  return glm::all(glm::lessThan(a.min, b.max())) && glm::all(glm::lessThan(b.min, a.max()));
}

}  // namespace

Rect intersectInPixels(Rect a, Rect b) {
  // Rounds the edges rather than the size, so rectangles that share an edge still meet without a
  // gap.
  const Vec2 from = glm::round(glm::max(a.min, b.min)), to = glm::round(glm::min(a.max(), b.max()));
  return {from, glm::max(to - from, Vec2(0))};
}

Rect paintedArea(const View& view) {
  Area area(view);
  if (view.clear) {
    area.addWholeView();
  } else {
    for (const MeshDraw& draw : view.meshes) {
      for (const Vec3& corner : draw.mesh->bounds().corners()) area.add(Vec3(draw.placement * Vec4(corner, 1)));
    }
    for (const ShapeVertex& vertex : view.vertices) area.add(vertex.position);
  }
  return area.toWholePixels();
}

// The range must lie inside view.indices, because subspan() doesn't check it.
Rect paintedArea(const View& view, std::size_t firstIndex, std::size_t indexCount) {
  Area area(view);
  for (const std::uint32_t index : std::span(view.indices).subspan(firstIndex, indexCount))
    area.add(view.vertices[index].position);
  return area.toWholePixels();
}

// The pointers refer to the view's own draws, so they are valid only as long as those are.
MeshDraws allMeshes(const View& view) {
  MeshDraws meshes;
  for (const MeshDraw& draw : view.meshes) meshes.push_back(&draw);
  return meshes;
}

std::vector<Rect> shadowedAreas(const View& view, const MeshDraws& meshes, float lowest, float blur) {
  // Scaled so that following the light lowers a point by 1: (0.6, -0.8, 0) becomes (0.75, -1, 0),
  // and a corner 4 above the ground casts its shadow 3 further along x. The minimum keeps the
  // division finite for a level sun.
  const Vec3 light = view.environment.sun.direction / std::max(-view.environment.sun.direction.y, 0.001f);
  std::vector<Rect> areas;
  for (const MeshDraw* draw : meshes) {
    Area area(view);
    for (const Vec3& corner : draw->mesh->bounds().corners()) {
      const Vec3 top(draw->placement * Vec4(corner, 1)), bottom = top + light * std::max(top.y - lowest, 0.0f);
      for (const Vec3& around : Bounds{Vec3(-blur), Vec3(blur)}.corners()) {
        area.add(top + around);
        area.add(bottom + around);
      }
    }
    Rect added = area.toWholePixels();
    // Merges overlapping areas.
    const auto isApart = [&](const Rect& other) { return !overlaps(added, other); };
    // Searches from the start after each merge, because the grown rectangle may now overlap areas
    // that were apart from it before. The returned areas therefore never overlap each other.
    for (auto other = areas.begin(); (other = std::ranges::find_if_not(areas, isApart)) != areas.end();) {
      const Vec2 min = glm::min(added.min, other->min), max = glm::max(added.max(), other->max());
      added = {min, max - min};
      areas.erase(other);
    }
    if (!isEmpty(added)) areas.push_back(added);
  }
  return areas;
}

}  // namespace talvora
