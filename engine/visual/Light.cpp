#include "engine/visual/Light.hpp"

namespace talvora {

void Light::Describe(TypeInfo<Light>& type) {
  type.field("kind", &Light::kind);
  type.field("colour", &Light::colour).field("strength", &Light::strength).field("shadows", &Light::shadows);
}

void Light::onEnabled() { world().service<LightList>().all.push_back(this); }
void Light::onDisabled() { std::erase(world().service<LightList>().all, this); }

REGISTER_COMPONENT(Light);

}  // namespace talvora
