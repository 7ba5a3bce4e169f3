#pragma once

#include "engine/scene/Component.hpp"
#include "engine/scene/TypeTable.hpp"

namespace talvora {

// Moves its object by velocity and forces in each fixed step. Bodies don't collide with each other.
class Body final : public Component {
 public:
  Vec3 velocity{0};         // units per second
  Vec3 angularVelocity{0};  // degrees per second around the world's axes
  float mass = 1;
  float drag = 0;  // share of the velocity that is lost per second
  float angularDrag = 0.05f;
  bool useGravity = true;
  bool isKinematic = false;  // only moved by code; triggers still detect it

  // Adds a force for the next fixed step only. For a constant force, call it in each step.
  void addForce(Vec3 force) { force_ += force; }
  void stop();

  void onEnabled() override;
  void onDisabled() override;
  static void Describe(TypeInfo<Body>& type);

 private:
  friend class Physics;
  void step(float seconds, Vec3 gravity);

  Vec3 force_{0};
};

}  // namespace talvora
