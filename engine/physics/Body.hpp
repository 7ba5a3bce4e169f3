#pragma once

#include "engine/scene/Component.hpp"
#include "engine/scene/TypeTable.hpp"

namespace talvora {

// Moves its object by velocity and forces, once per fixed step. Bodies pass through each other.
class Body final : public Component {
 public:
  Vec3 velocity{0};         // units a second
  Vec3 angularVelocity{0};  // degrees a second about the world's axes
  float mass = 1;
  float drag = 0;  // share of the velocity lost per second
  float angularDrag = 0.05f;
  bool useGravity = true;
  bool isKinematic = false;  // moved by code only; triggers notice it all the same

  // Acts during the coming step only: call it in each step for a lasting pull, once for a kick.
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
