#pragma once

#include <cstdint>
#include <memory>
#include <unordered_map>

#include "engine/physics/TriangleMesh.hpp"

namespace talvora {

class Object;

// Tells colliders what their objects show, once for each mesh.
class VisibleMeshes {
 public:
  TriangleMeshPtr of(const Object& object);

 private:
  std::unordered_map<std::uint64_t, std::weak_ptr<const TriangleMesh>> known_;  // by the visible mesh's number
};

}  // namespace talvora
