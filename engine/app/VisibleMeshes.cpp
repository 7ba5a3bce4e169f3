/*
 * Turns the mesh that an object shows into one triangle mesh for physics and keeps it by mesh id,
 * weakly, so that it is freed once its last user lets go.
 */
#include "engine/app/VisibleMeshes.hpp"

#include "engine/scene/Object.hpp"
#include "engine/visual/Mesh.hpp"
#include "engine/visual/renderers/MeshRenderer.hpp"

namespace talvora {

TriangleMeshPtr VisibleMeshes::of(const Object& object) {
  const MeshRenderer* renderer = object.get<MeshRenderer>();
  if (!renderer || !renderer->mesh) return nullptr;
  const std::uint64_t id = renderer->mesh->id();
  const auto known = known_.find(id);
  if (TriangleMeshPtr shared = known == known_.end() ? nullptr : known->second.lock()) return shared;
  auto solid = std::make_shared<TriangleMesh>();
  for (const MeshVertex& vertex : renderer->mesh->vertices()) solid->points.push_back(vertex.position);
  for (const Mesh::Part& part : renderer->mesh->parts()) {
    // All parts index the same vertices, so no offset is added.
    solid->indices.insert(solid->indices.end(), part.begin(), part.end());
  }
  // Removes unused meshes before the table grows.
  if (known_.size() >= known_.bucket_count())
    std::erase_if(known_, [](const auto& each) { return each.second.expired(); });
  // Overwrites, because an expired entry for this id may still be there.
  known_.insert_or_assign(id, solid);
  return solid;
}

}  // namespace talvora
