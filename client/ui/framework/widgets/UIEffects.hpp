#pragma once

#include <string_view>

#include "engine/scene/World.hpp"

namespace talvora {

// Shows particle effects on the UI. The effects come from the instance pool, and are enlarged because they are made for
// the game's world.
namespace UIEffects {

// Shows an effect until the caller returns it to the pool. Null if there is no such effect.
Object* Show(std::string_view path, Object& parent);
// Plays an effect once, and then returns it to the pool. `position` is in UI world coordinates.
Object* Play(std::string_view path, Object& parent, Vec3 position);
// Plays stars over a row whose reward was claimed. At the same time, the screen fades in the row's "claimed" stamp.
// Returns the seconds until both have finished.
constexpr float StampSeconds = 0.5f;
float PlayClaim(Object& screen, Vec3 position, bool canClaimNext);
// Attaches an effect that isn't from the pool.
void Attach(Object& effect, Object& parent);

}  // namespace UIEffects

}  // namespace talvora
