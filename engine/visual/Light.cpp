/*
 * Keeps the enabled lights in a list of the world, from which environmentOf() in DrawWorld.cpp
 * picks the sun.
 */
#include "engine/visual/Light.hpp"

namespace talvora {

void Light::Describe(TypeInfo<Light>& type) {
  type.field("kind", &Light::kind);
  type.field("colour", &Light::colour).field("strength", &Light::strength).field("shadows", &Light::shadows);
}

void Light::onEnabled() { world().service<Enabled<Light>>().add(*this); }
void Light::onDisabled() { world().service<Enabled<Light>>().remove(*this); }

REGISTER_COMPONENT(Light);

}  // namespace talvora
