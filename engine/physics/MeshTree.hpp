#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/base/Math.hpp"

namespace talvora {

struct TriangleMesh;

// A triangle mesh sorted into boxes within boxes, so that a ray looks at few of its triangles. It is sorted for the
// first ray: of most meshes only the size is ever asked.
class MeshTree {
 public:
  struct Hit {
    float distance;  // in lengths of the ray's direction
    Vec3 normal;     // facing the ray, of any length
  };

  explicit MeshTree(const TriangleMesh& mesh);
  std::optional<Hit> hit(Vec3 origin, Vec3 direction, float maxDistance);
  Vec3 min() const { return triangles_.empty() ? Vec3(0) : whole_.min; }
  Vec3 max() const { return triangles_.empty() ? Vec3(0) : whole_.max; }

 private:
  struct Triangle {
    Vec3 corner, edge1, edge2;
    Vec3 centre() const { return corner + (edge1 + edge2) / 3.0f; }
  };
  struct Node {
    Vec3 min, max;
    std::uint32_t first;  // triangle of a leaf, or second child; the first child follows its parent
    std::uint32_t count;  // 0 for inner nodes
  };
  Node nodeAround(std::uint32_t first, std::uint32_t count) const;
  void build(const Node& node);

  std::vector<Triangle> triangles_;
  Node whole_;
  std::vector<Node> nodes_;
};

}  // namespace talvora
