#include "engine/app/VisibleMeshes.hpp"

#include "engine/scene/Object.hpp"
#include "engine/visual/Mesh.hpp"
#include "engine/visual/renderers/MeshRenderer.hpp"

namespace talvora {

TriangleMeshPtr VisibleMeshes::of(const Object& object) {
  const MeshRenderer* renderer = object.get<MeshRenderer>();
  if (!renderer || !renderer->mesh) return nullptr;
  std::weak_ptr<const TriangleMesh>& place = known_[renderer->mesh->id()];
  if (TriangleMeshPtr shared = place.lock()) return shared;
  auto solid = std::make_shared<TriangleMesh>();
  for (const MeshVertex& vertex : renderer->mesh->vertices()) solid->points.push_back(vertex.position);
  for (const Mesh::Part& part : renderer->mesh->parts()) {
    solid->indices.insert(solid->indices.end(), part.begin(), part.end());
  }
  place = solid;
  return solid;
}

}  // namespace talvora
