#pragma once

#include <string_view>

#include "engine/scene/World.hpp"

namespace talvora {

// Particle effects on the UI, from the instance pool. Enlarged, since they are made for the game's world.
namespace UIEffects {

// The effect stays until the caller returns it to the pool. Null if there is no such effect.
Object* Show(std::string_view path, Object& parent);
// Plays the effect once, at a position in the UI's world, and returns it to the pool.
Object* Play(std::string_view path, Object& parent, Vec3 position);
// Plays stars over a row whose reward was claimed, while its stamp fades in. Returns the seconds until both have
// finished.
constexpr float StampSeconds = 0.5f;
float PlayClaim(Object& screen, Vec3 position, bool canClaimNext);
// Attaches an effect that isn't from the pool.
void Attach(Object& effect, Object& parent);

}  // namespace UIEffects

}  // namespace talvora
