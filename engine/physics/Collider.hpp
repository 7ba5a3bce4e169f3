#pragma once

#include <optional>

#include "engine/physics/Shape.hpp"
#include "engine/physics/TriangleMesh.hpp"
#include "engine/scene/Component.hpp"
#include "engine/scene/TypeTable.hpp"

namespace talvora {

struct RayHit;

enum class ColliderShape { Box, Sphere, Capsule, Mesh, Plane };

// A shape that rays hit and trigger volumes notice. Sizes are the object's own: its scale comes on top. Change the
// fields at any time.
class Collider final : public Component {
 public:
  ColliderShape shape = ColliderShape::Box;
  Vec3 centre{0};
  Vec3 size{1};  // of a box, and of the flat, upward-facing plane
  float radius = 0.5f;
  float height = 2;      // of an upright capsule, with both caps
  TriangleMeshPtr mesh;  // without one, a mesh collider takes the shape that its object shows
  // A volume that tells the TriggerListeners on both objects who enters, stays and leaves.
  bool isTrigger = false;

  const TriangleMesh* triangles();  // of a mesh collider
  Shape worldShape();               // of meshes, the box around them
  std::optional<RayHit> hit(const Ray& ray, float maxDistance);

  void onEnabled() override;
  void onDisabled() override;
  static void Describe(TypeInfo<Collider>& type);

 private:
  friend class Physics;
  int slot_ = -1;
};

// Components that want to know of triggers derive from this as well. They are found on the object of either
// collider. A trigger only notices colliders that can move: those with a Body on their object or above it.
// Deactivating an object inside a trigger tells nobody that it left.
class TriggerListener {
 public:
  virtual ~TriggerListener() = default;
  virtual void onTriggerEnter(Collider& /*other*/) {}
  virtual void onTriggerStay(Collider& /*other*/) {}  // in each fixed step after the first
  virtual void onTriggerExit(Collider& /*other*/) {}
};

}  // namespace talvora
