#pragma once

#include <cstdint>
#include <limits>
#include <memory>
#include <optional>
#include <vector>

#include "engine/base/Math.hpp"
#include "engine/scene/Ref.hpp"

namespace talvora {

class Body;
class Collider;
class World;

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

  // The nearest collider of these layers, triggers included. One that holds the ray's origin isn't hit.
  std::optional<RayHit> raycast(const Ray& ray, float maxDistance = Unlimited,
                                std::uint32_t layers = DefaultLayers) const;
  // All of them, nearest first.
  std::vector<RayHit> raycastAll(const Ray& ray, float maxDistance = Unlimited,
                                 std::uint32_t layers = DefaultLayers) const;

 private:
  friend class Collider;
  friend class Body;
  friend void stepPhysics(World& world);

  struct Entry;
  struct Contact;

  void add(Collider& collider);
  void remove(Collider& collider);
  void refresh(Entry& entry) const;
  void moveBodies();
  void findContacts();
  void tellContacts();

  mutable std::vector<Entry> entries_;
  std::vector<Ref<Body>> bodies_;
  std::vector<Contact> contacts_;  // in order of their colliders
  std::vector<Contact> previous_;
};

// One fixed step: bodies move, then triggers tell who entered, stays and left.
void stepPhysics(World& world);

}  // namespace talvora
