#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/base/Math.hpp"

namespace talvora {

class MeshTree;

// Ground and walls as colliders and the navigation mesh know them. Triangles are clockwise seen from their front.
struct TriangleMesh {
  std::vector<Vec3> points;
  std::vector<std::uint32_t> indices;

  mutable std::shared_ptr<MeshTree> tree;  // made when a collider has the mesh; no changes after that
};

using TriangleMeshPtr = std::shared_ptr<const TriangleMesh>;

}  // namespace talvora
