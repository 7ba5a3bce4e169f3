#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/base/Math.hpp"

namespace talvora {

struct TriangleMesh;

// A bounding volume hierarchy of a triangle mesh, for fast ray tests.
class MeshTree {
 public:
  struct Hit {
    float distance;  // as a multiple of the direction's length
    Vec3 normal;     // faces the ray; not normalised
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
    std::uint32_t first;  // first triangle of a leaf, or index of the second child; the first child follows its parent
    std::uint32_t count;  // triangles of a leaf; 0 for inner nodes
  };
  Node makeNode(std::uint32_t first, std::uint32_t count) const;
  void build(const Node& node);

  std::vector<Triangle> triangles_;
  Node whole_;
  std::vector<Node> nodes_;
};

}  // namespace talvora
