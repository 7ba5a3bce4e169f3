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

// All colliders and bodies of a world: world.service<Physics>().
class Physics {
 public:
  static constexpr std::uint32_t AllLayers = ~0u;
  static constexpr std::uint32_t DefaultLayers = ~(1u << 2);  // all but "IgnoreRaycast"
  static constexpr float Unlimited = std::numeric_limits<float>::infinity();

  Physics();
  ~Physics();

  Vec3 gravity{0, -9.81f, 0};
  // Gives the shape of what an object shows, for mesh colliders that have none of their own.
  std::function<std::shared_ptr<const TriangleMesh>(const Object&)> visibleMesh;
  void step();

  // The nearest collider of these layers, triggers included. One that holds the ray's origin isn't hit.
  std::optional<RayHit> raycast(const Ray& ray, float maxDistance = Unlimited,
                                std::uint32_t layers = DefaultLayers) const;
  // All of them, nearest first.
  std::vector<RayHit> raycastAll(const Ray& ray, float maxDistance = Unlimited,
                                 std::uint32_t layers = DefaultLayers) const;

 private:
  friend class Collider;
  friend class Body;

  struct Entry;  // what is known of an enabled collider
  struct Contact {
    Ref<Collider> trigger, other;
    bool operator<(const Contact& contact) const;
  };

  void add(Collider& collider);
  void remove(Collider& collider);
  void add(Body& body);
  void remove(Body& body);
  template <class Visit>
  void eachHit(const Ray& ray, float maxDistance, std::uint32_t layers, Visit visit) const;
  std::vector<Contact> findContacts();

  mutable std::vector<Entry> entries_;
  Enabled<Body> bodies_;
  std::vector<Contact> contacts_;  // in order
};

// One fixed step: bodies move, then triggers tell who left, entered and stayed.
void stepPhysics(World& world);

}  // namespace talvora
