#pragma once

#include <cstdint>
#include <functional>
#include <limits>
#include <memory>
#include <optional>
#include <vector>

#include "engine/base/Math.hpp"
#include "engine/scene/Enabled.hpp"

namespace talvora {

class Body;
class Collider;
class Object;
class World;
struct TriangleMesh;

struct RayHit {
  Collider* collider = nullptr;
  Vec3 point{0};
  Vec3 normal{Up};
  float distance = 0;
};

// The colliders and bodies of a world: world.service<Physics>().
class Physics {
 public:
  static constexpr std::uint32_t AllLayers = ~0u;
  static constexpr std::uint32_t DefaultLayers = ~(1u << 2);  // all except "IgnoreRaycast"
  static constexpr float Unlimited = std::numeric_limits<float>::infinity();

  Physics();
  ~Physics();

  Vec3 gravity{0, -9.81f, 0};
  // Returns the visible mesh of an object, for mesh colliders without their own mesh.
  std::function<std::shared_ptr<const TriangleMesh>(const Object&)> visibleMesh;
  void step();

  // Returns the nearest hit, including triggers. Ignores boxes, spheres and capsules that contain the ray's origin.
  std::optional<RayHit> raycast(const Ray& ray, float maxDistance = Unlimited,
                                std::uint32_t layers = DefaultLayers) const;
  // Returns all colliders that the ray hits, nearest first.
  std::vector<RayHit> raycastAll(const Ray& ray, float maxDistance = Unlimited,
                                 std::uint32_t layers = DefaultLayers) const;

 private:
  friend class Collider;
  friend class Body;

  struct Entry;  // cached data of an enabled collider
  struct Contact {
    Ref<Collider> trigger, other;
    bool operator<(const Contact& contact) const;
  };

  void add(Collider& collider);
  void remove(Collider& collider);
  void add(Body& body);
  void remove(Body& body);
  template <class Visit>
  void forEachHit(const Ray& ray, float maxDistance, std::uint32_t layers, Visit visit) const;
  std::vector<Contact> findContacts();

  mutable std::vector<Entry> entries_;
  Enabled<Body> bodies_;
  std::vector<Contact> contacts_;  // sorted
};

// Runs a fixed step: moves the bodies, then calls the TriggerListeners.
void stepPhysics(World& world);

}  // namespace talvora
