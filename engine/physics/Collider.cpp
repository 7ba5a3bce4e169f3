/*
 * Places a collider's shape in the world and tests rays against it. Simple shapes are converted to
 * world space by worldShape() and tested there. For a mesh, the ray is instead converted to the
 * object's space, where a search tree holds the triangles.
 */
#include "engine/physics/Collider.hpp"

#include <algorithm>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/matrix_inverse.hpp>

#include "engine/physics/MeshTree.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/scene/World.hpp"

namespace talvora {
namespace {

MeshTree& treeOf(const TriangleMesh& mesh) {
  // Built on first use and stored in the mesh, so that all colliders with this mesh share it. This
  // writes to the mesh although it is const.
  if (!mesh.tree) mesh.tree = std::make_shared<MeshTree>(mesh);
  return *mesh.tree;
}

}  // namespace

void Collider::Describe(TypeInfo<Collider>& type) {
  type.field("shape", &Collider::shape).field("centre", &Collider::centre).field("size", &Collider::size);
  type.field("radius", &Collider::radius).field("height", &Collider::height).field("mesh", &Collider::mesh);
  type.field("isTrigger", &Collider::isTrigger);
}

void Collider::onEnabled() { world().service<Physics>().add(*this); }
void Collider::onDisabled() { world().service<Physics>().remove(*this); }

const TriangleMesh* Collider::triangles() {
  if (shape != ColliderShape::Mesh) return nullptr;
  const auto& visible = world().service<Physics>().visibleMesh;
  // Without a mesh of its own, the collider takes the visible one and keeps it in `mesh`, so later
  // calls don't ask again.
  if (!mesh && visible) mesh = visible(object());
  return mesh.get();
}

Shape Collider::worldShape() {
  const Mat4& matrix = object().worldMatrix();
  Shape made;
  Vec3 scale{1};
  for (int i = 0; i < 3; ++i) {
    const Vec3 axis(matrix[i]);
    // The length of a matrix column is the scale along that axis. An axis scaled to 0 keeps its
    // default direction, which avoids a division by zero.
    scale[i] = glm::length(axis);
    if (scale[i] > 0) made.directions[i] = axis / scale[i];
  }
  Vec3 middle = centre;
  switch (shape) {
    case ColliderShape::Box:
      made.half = size * scale * 0.5f;
      break;
    case ColliderShape::Plane:
      made.half = Vec3(size.x, 0, size.z) * scale * 0.5f;
      break;
    case ColliderShape::Sphere:
      // A sphere stays round under uneven scaling and takes the largest factor: radius 0.5 with
      // scale (1, 3, 2) becomes 1.5.
      made.radius = radius * std::max({scale.x, scale.y, scale.z});
      break;
    case ColliderShape::Capsule:
      made.radius = radius * std::max(scale.x, scale.z);
      // Half the distance between the centres of the round ends, without the ends themselves:
      // height 2 and radius 0.5 give 0.5. A capsule that is too short becomes a sphere.
      made.half.y = std::max(0.0f, height * scale.y * 0.5f - made.radius);
      break;
    case ColliderShape::Mesh:
      if (const TriangleMesh* solid = triangles()) {
        // A mesh is represented by its bounding box, whose middle needn't be the object's origin.
        middle += (treeOf(*solid).min() + treeOf(*solid).max()) * 0.5f;
        made.half = (treeOf(*solid).max() - treeOf(*solid).min()) * scale * 0.5f;
      }
      break;
  }
  made.centre = object().toWorld(middle);
  return made;
}

std::optional<RayHit> Collider::hit(const Ray& ray, float maxDistance) {
  std::optional<ShapeHit> found;
  if (shape == ColliderShape::Mesh) {
    const TriangleMesh* solid = triangles();
    if (!solid) return {};
    // The transformed direction isn't normalised, so that distances along the ray remain in world units.
    const Mat4 inverse = glm::affineInverse(object().worldMatrix());
    // With scale 2, a direction of length 1 becomes 0.5 here, so a wall at 5 in the object's space
    // is hit at distance 10, as in the world. `centre` shifts the mesh, so it is subtracted from
    // the origin.
    const auto local = treeOf(*solid).hit(Vec3(inverse * Vec4(ray.origin, 1)) - centre,
                                          Vec3(inverse * Vec4(ray.direction, 0)), maxDistance);
    // Normals need the transposed inverse to stay perpendicular to the surface under uneven
    // scaling.
    if (local) found = {local->distance, glm::normalize(Vec3(glm::transpose(inverse) * Vec4(local->normal, 0)))};
  } else {
    const Shape placed = worldShape();
    if (shape == ColliderShape::Sphere) {
      found = hitSphere(ray, placed.centre, placed.radius);
    } else if (shape == ColliderShape::Capsule) {
      const Vec3 up = placed.directions[1] * placed.half.y;
      found = hitCapsule(ray, placed.centre - up, placed.centre + up, placed.radius);
    } else {
      found = hitBox(ray, placed);
    }
  }
  // The tests for simple shapes don't know maxDistance, so it is checked here.
  if (!found || found->distance > maxDistance) return {};
  return RayHit{this, ray.at(found->distance), found->normal, found->distance};
}

REGISTER_COMPONENT(Collider);

}  // namespace talvora
