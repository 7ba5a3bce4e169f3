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
// For a reward that was claimed on a row of the screen, whose stamp fades in meanwhile. Returns the seconds until the
// last star is gone, and the stamp can be read.
constexpr float StampSeconds = 0.5f;
float PlayClaim(Object& screen, Vec3 position, bool canClaimNext);
// For one that isn't from the pool.
void Attach(Object& effect, Object& parent);

}  // namespace UIEffects

}  // namespace talvora
