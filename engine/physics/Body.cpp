/*
 * Moves an object by its velocity, which forces, gravity and drag change first in each step.
 * Physics knows the body only while it is enabled.
 */
#include "engine/physics/Body.hpp"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/physics/Physics.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

void Body::Describe(TypeInfo<Body>& type) {
  type.field("velocity", &Body::velocity).field("angularVelocity", &Body::angularVelocity).field("mass", &Body::mass);
  type.field("drag", &Body::drag).field("angularDrag", &Body::angularDrag).field("useGravity", &Body::useGravity);
  type.field("isKinematic", &Body::isKinematic);
}

void Body::onEnabled() { world().service<Physics>().add(*this); }
void Body::onDisabled() { world().service<Physics>().remove(*this); }

void Body::stop() { velocity = angularVelocity = force_ = Vec3(0); }

void Body::step(float seconds, Vec3 gravity) {
  // Taken even if the body is kinematic, so that forces don't pile up until it is released.
  const Vec3 force = std::exchange(force_, Vec3(0));
  if (isKinematic) return;
  if (mass > 0) velocity += force / mass * seconds;
  if (useGravity) velocity += gravity * seconds;
  // The limit keeps strong drag from reversing the movement: 2 per second over 0.02 seconds leaves
  // 0.96, and 60 leaves 0.
  velocity *= std::max(0.0f, 1 - drag * seconds);
  angularVelocity *= std::max(0.0f, 1 - angularDrag * seconds);
  if (velocity != Vec3(0)) object().setPosition(object().position() + velocity * seconds);
  if (const float turn = glm::length(angularVelocity); turn > 0) {
    // Multiplying from the left turns around the world's axes, not the object's.
    object().setRotation(glm::angleAxis(glm::radians(turn * seconds), angularVelocity / turn) * object().rotation());
  }
}

REGISTER_COMPONENT(Body);

}  // namespace talvora
