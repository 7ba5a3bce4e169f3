#pragma once

#include <cstdint>
#include <memory>
#include <unordered_map>

#include "engine/physics/TriangleMesh.hpp"

namespace talvora {

class Object;

// Makes collision meshes from the meshes that objects show. Objects with the same mesh share the result.
class VisibleMeshes {
 public:
  TriangleMeshPtr of(const Object& object);

 private:
  std::unordered_map<std::uint64_t, std::weak_ptr<const TriangleMesh>> known_;  // by Mesh::id
};

}  // namespace talvora
