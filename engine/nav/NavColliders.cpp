/*
 * Adds the colliders below an object to the ground from which NavMesh::build() makes the mesh, so
 * it has to run before that call. Mesh colliders contribute their own triangles, and the other
 * shapes become stacks of flat polygons in world coordinates.
 */
#include <algorithm>
#include <cmath>

#include "engine/nav/NavMesh.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {
namespace {

// Fills a solid shape with flat layers, which are too close together for agents to fit between them. Otherwise, the
// ground inside the shape would be walkable.
TriangleMesh sliceIntoLayers(const Shape& solid) {
  constexpr float Spacing = 0.9f;
  constexpr int MaxLayers = 32, RoundSides = 12;
  const auto& [right, up, forward] = solid.directions;
  std::vector<Vec3> outline;
  if (solid.radius > 0) {
    for (int i = 0; i < RoundSides; ++i) {
      const float angle = glm::radians(360.0f * static_cast<float>(i) / RoundSides);
      // The corners turn from forward to right, as those of the box below do, so that the
      // triangles of both face the same way.
      outline.push_back((forward * std::cos(angle) + right * std::sin(angle)) * solid.radius);
    }
  } else {
    const Vec3 x = right * solid.half.x, z = forward * solid.half.z;
    outline = {-x - z, z - x, x + z, x - z};
  }

  TriangleMesh mesh;
  const float half = solid.half.y + solid.radius;
  // A shape 2 units high gets 1 + ceil(2 / 0.9) = 4 layers, 0.67 units apart. A shape without
  // height gets one layer, for which the loop avoids dividing by layers - 1.
  const int layers = std::min(MaxLayers, 1 + static_cast<int>(std::ceil(2 * half / Spacing)));
  for (int layer = 0; layer < layers; ++layer) {
    const float height =
        layers == 1 ? 0 : half * (2.0f * static_cast<float>(layer) / static_cast<float>(layers - 1) - 1);
    const auto first = static_cast<std::uint32_t>(mesh.points.size());
    for (const Vec3& corner : outline) mesh.points.push_back(solid.centre + up * height + corner);
    for (std::uint32_t i = 2; i < outline.size(); ++i) {
      mesh.indices.insert(mesh.indices.end(), {first, first + i - 1, first + i});
    }
  }
  return mesh;
}

}  // namespace

void NavMesh::addColliders(const Object& root, int area) {
  for (Collider* collider : root.getAllInChildren<Collider>()) {
    if (collider->isTrigger || !collider->isActiveAndEnabled()) continue;
    if (collider->shape != ColliderShape::Mesh) {
      add(sliceIntoLayers(collider->worldShape()), Mat4(1), area);
    } else if (const TriangleMesh* mesh = collider->triangles()) {
      Mat4 placement = collider->object().worldMatrix();
      // Replaces the translation, so that the mesh is offset by the collider's centre in the
      // object's space.
      placement[3] = Vec4(collider->object().toWorld(collider->centre), 1);
      add(*mesh, placement, area);
    }
  }
}

}  // namespace talvora
