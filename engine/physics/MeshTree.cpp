/*
 * Answers ray queries against a fixed set of triangles. The constructor copies each triangle as a
 * corner and two edges and computes the bounds of the whole mesh, but the tree itself is only
 * built by the first hit(). build() reorders triangles_ so that each node covers one contiguous
 * range, which is why leaves need just a start and a count. hit() then walks the nodes with its
 * own stack and keeps lowering the distance limit.
 */
#include "engine/physics/MeshTree.hpp"

#include <algorithm>
#include <array>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/physics/Shape.hpp"
#include "engine/physics/TriangleMesh.hpp"

namespace talvora {
namespace {

constexpr std::uint32_t LeafSize = 4;
constexpr float EdgeSlack = 1e-5f;  // tolerance, so that no ray passes between two triangles

}  // namespace

MeshTree::MeshTree(const TriangleMesh& mesh) {
  triangles_.reserve(mesh.indices.size() / 3);
  // Leftover indices that don't form a full triangle are ignored. An index outside `points` makes
  // at() throw.
  for (std::size_t i = 0; i + 2 < mesh.indices.size(); i += 3) {
    const Vec3 corner = mesh.points.at(mesh.indices[i]);
    triangles_.push_back(
        {corner, mesh.points.at(mesh.indices[i + 1]) - corner, mesh.points.at(mesh.indices[i + 2]) - corner});
  }
  whole_ = makeNode(0, static_cast<std::uint32_t>(triangles_.size()));
}

MeshTree::Node MeshTree::makeNode(std::uint32_t first, std::uint32_t count) const {
  // The bounds start inverted so that the first corner replaces both. An empty range keeps them
  // inverted, so min() and max() must test for an empty mesh themselves.
  Node node{Vec3(std::numeric_limits<float>::max()), Vec3(std::numeric_limits<float>::lowest()), first, count};
  for (std::uint32_t i = first; i < first + count; ++i) {
    const Triangle& t = triangles_[i];
    for (const Vec3& corner : {t.corner, t.corner + t.edge1, t.corner + t.edge2}) {
      node.min = glm::min(node.min, corner);
      node.max = glm::max(node.max, corner);
    }
  }
  return node;
}

void MeshTree::build(const Node& node) {
  const std::size_t place = nodes_.size();
  nodes_.push_back(node);
  if (node.count <= LeafSize) return;

  const Vec3 size = node.max - node.min;
  const int axis = size.x > size.y && size.x > size.z ? 0 : size.y > size.z ? 1 : 2;
  const std::uint32_t half = node.count / 2;
  const auto first = triangles_.begin() + node.first;
  // Splits by count at the median centre, without fully sorting. The halves differ by at most one
  // triangle even if all centres coincide, which keeps the depth logarithmic: 10 triangles become
  // 5 and 5, then 2 and 3.
  std::nth_element(first, first + half, first + node.count,
                   [axis](const Triangle& a, const Triangle& b) { return a.centre()[axis] < b.centre()[axis]; });
  build(makeNode(node.first, half));
  // The first child's whole subtree has just been appended, so the next free index is that of the
  // second child. The parent is reached by index because push_back() may have moved the nodes.
  nodes_[place].first = static_cast<std::uint32_t>(nodes_.size());
  nodes_[place].count = 0;
  build(makeNode(node.first + half, node.count - half));
}

std::optional<MeshTree::Hit> MeshTree::hit(Vec3 origin, Vec3 direction, float maxDistance) {
  if (triangles_.empty()) return {};
  if (nodes_.empty()) build(whole_);
  std::optional<Hit> nearest;
  const Vec3 inverse = 1.0f / direction;
  std::array<std::uint32_t, 64> open;  // stack of nodes to visit; larger than the tree's maximum depth
  std::size_t waiting = 0;
  open[waiting++] = 0;
  while (waiting > 0) {
    const std::uint32_t index = open[--waiting];
    const Node& node = nodes_[index];
    // maxDistance shrinks with each hit, so boxes behind the nearest triangle so far are skipped.
    if (!rayHitsBounds(origin, inverse, node.min, node.max, maxDistance)) continue;
    if (node.count == 0) {
      open[waiting++] = node.first;
      open[waiting++] = index + 1;
      continue;
    }
    for (std::uint32_t i = node.first; i < node.first + node.count; ++i) {
      const Triangle& t = triangles_[i];
      // Solves origin + distance * direction = corner + u * edge1 + v * edge2. The determinant is
      // 0 for a ray parallel to the triangle or a triangle without area. Its sign isn't tested, so
      // both sides can be hit.
      const Vec3 across = glm::cross(direction, t.edge2);
      const float determinant = glm::dot(t.edge1, across);
      if (determinant == 0) continue;
      const Vec3 toOrigin = origin - t.corner;
      const float u = glm::dot(toOrigin, across) / determinant;
      if (u < -EdgeSlack || u > 1 + EdgeSlack) continue;
      const Vec3 turned = glm::cross(toOrigin, t.edge1);
      const float v = glm::dot(direction, turned) / determinant;
      const float distance = glm::dot(t.edge2, turned) / determinant;
      if (v < -EdgeSlack || u + v > 1 + EdgeSlack || distance < 0 || distance > maxDistance) continue;
      const Vec3 normal = glm::cross(t.edge1, t.edge2);
      nearest = Hit{distance, glm::dot(normal, direction) > 0 ? -normal : normal};
      maxDistance = distance;
    }
  }
  return nearest;
}

}  // namespace talvora
