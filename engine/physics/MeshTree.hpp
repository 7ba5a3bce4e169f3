#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/base/Math.hpp"

namespace talvora {

struct TriangleMesh;

// A triangle mesh sorted into boxes within boxes, so that a ray looks at few of its triangles.
class MeshTree {
 public:
  struct Hit {
    float distance;  // in lengths of the ray's direction
    Vec3 normal;     // facing the ray, of any length
  };

  explicit MeshTree(const TriangleMesh& mesh);
  std::optional<Hit> hit(Vec3 origin, Vec3 direction, float maxDistance) const;
  Vec3 min() const { return nodes_.empty() ? Vec3(0) : nodes_[0].min; }
  Vec3 max() const { return nodes_.empty() ? Vec3(0) : nodes_[0].max; }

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
  void build(std::uint32_t first, std::uint32_t count);

  std::vector<Triangle> triangles_;
  std::vector<Node> nodes_;
};

}  // namespace talvora
