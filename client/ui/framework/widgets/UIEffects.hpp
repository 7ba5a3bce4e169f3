#pragma once

#include <string_view>

#include "engine/scene/World.hpp"

namespace talvora {

// Particle effects on the UI, from the instance pool. They are measured in the game's units, which are large there.
namespace UIEffects {

// Stays until it is returned to the pool; null where there is no such effect.
Object* Show(std::string_view path, Object& parent);
// At a place in the UI's world, for as long as the effect lasts.
Object* Play(std::string_view path, Object& parent, Vec3 position);
// Until its last particle has died; none where there is no effect.
float SecondsOf(const Object* effect);
// For one that isn't from the pool.
void Attach(Object& effect, Object& parent);

}  // namespace UIEffects

}  // namespace talvora
