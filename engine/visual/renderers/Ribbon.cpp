/*
 * Places two vertices at each point, one on either side of the path, and joins neighbouring pairs
 * with two triangles.
 */
#include "engine/visual/renderers/Ribbon.hpp"

#include <glm/geometric.hpp>

namespace talvora {

void addRibbon(View& view, const ShapeDraw& state, Rect uv, const std::vector<RibbonPoint>& points,
               Vec3 viewDirection) {
  if (points.size() < 2) return;
  std::vector<ShapeVertex> vertices;
  std::vector<std::uint32_t> indices;
  Vec3 side(0);
  for (std::size_t i = 0; i < points.size(); ++i) {
    const RibbonPoint& point = points[i];
    // The direction runs from the previous to the next point, so a corner gets the average of both
    // segments. At the ends, the point itself replaces the missing neighbour.
    const Vec3 way = points[std::min(i + 1, points.size() - 1)].position - points[i ? i - 1 : 0].position;
    const Vec3 across = glm::cross(way, viewDirection);
    // If the path stands still or runs along the view direction, there is no usable cross product,
    // and the side of the previous point is kept.
    if (glm::dot(across, across) > 1e-12f) side = glm::normalize(across);
    const Vec3 half = side * point.width * 0.5f;
    const std::uint32_t colour = packColour(point.colour);
    const float u = uv.min.x + uv.size.x * point.along;
    vertices.push_back({point.position - half, {u, uv.min.y}, colour});
    vertices.push_back({point.position + half, {u, uv.max().y}, colour});
    if (i + 1 < points.size()) {
      const auto first = std::uint32_t(i * 2);
      // Point 1 adds the triangles 2, 3, 4 and 4, 3, 5.
      indices.insert(indices.end(), {first, first + 1, first + 2, first + 2, first + 1, first + 3});
    }
  }
  view.addTriangles(state, vertices, indices);
}

}  // namespace talvora
