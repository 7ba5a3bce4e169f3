#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/base/Math.hpp"

namespace talvora {

class MeshTree;

// A mesh for colliders and the navigation mesh. Triangles are clockwise when seen from the front.
struct TriangleMesh {
  std::vector<Vec3> points;
  std::vector<std::uint32_t> indices;

  mutable std::shared_ptr<MeshTree> tree;  // built for the first collider; don't change the mesh afterwards
};

using TriangleMeshPtr = std::shared_ptr<const TriangleMesh>;

}  // namespace talvora
