#pragma once

#include <optional>

#include "engine/physics/Shape.hpp"
#include "engine/physics/TriangleMesh.hpp"
#include "engine/scene/Component.hpp"
#include "engine/scene/TypeTable.hpp"

namespace talvora {

struct RayHit;

enum class ColliderShape { Box, Sphere, Capsule, Mesh, Plane };

// A shape that rays can hit and triggers can detect. Its size is multiplied by the object's scale. The fields can be
// changed at any time.
class Collider final : public Component {
 public:
  ColliderShape shape = ColliderShape::Box;
  Vec3 centre{0};
  Vec3 size{1};  // size of a box or of an upward-facing plane
  float radius = 0.5f;
  float height = 2;      // height of an upright capsule, including its caps
  TriangleMeshPtr mesh;  // if null, a mesh collider uses the object's visible mesh
  // A trigger notifies the TriggerListeners of both objects when another collider enters, stays or leaves.
  bool isTrigger = false;

  const TriangleMesh* triangles();  // null if it isn't a mesh collider
  Shape worldShape();               // for a mesh collider, its bounding box
  std::optional<RayHit> hit(const Ray& ray, float maxDistance);

  void onEnabled() override;
  void onDisabled() override;
  static void Describe(TypeInfo<Collider>& type);

 private:
  friend class Physics;
  int slot_ = -1;
};

// Derive a component from this class to receive the trigger events of its object's collider. Triggers only detect
// colliders with a Body on their object or an ancestor. If an object inside a trigger is deactivated, onTriggerExit
// isn't called.
class TriggerListener {
 public:
  virtual ~TriggerListener() = default;
  virtual void onTriggerEnter(Collider& /*other*/) {}
  virtual void onTriggerStay(Collider& /*other*/) {}  // called in each fixed step after onTriggerEnter
  virtual void onTriggerExit(Collider& /*other*/) {}
};

}  // namespace talvora
