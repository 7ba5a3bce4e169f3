#pragma once

#include <string_view>

#include "engine/scene/World.hpp"

namespace talvora {

// Shows particle effects in the UI. The effects come from the instance pool, and are enlarged because they are made for
// the game's world.
namespace UIEffects {

// Shows an effect until the caller returns it to the pool. Null if there is no such effect.
Object* Show(std::string_view path, Object& parent);
// Plays an effect once, and then returns it to the pool. `position` is in UI world coordinates.
Object* Play(std::string_view path, Object& parent, Vec3 position);
// How long the "claimed" stamp on a reward takes to fade in.
constexpr float StampSeconds = 0.5f;
// Plays stars over a reward that has just been claimed, while the caller fades in the row's "claimed" stamp. Returns
// the seconds until both animations have ended. With `canClaimNext`, there are more stars.
float PlayClaimEffect(Object& screen, Vec3 position, bool canClaimNext);
// Attaches an effect that the caller has created. For effects from the pool, call Show or Play.
void Attach(Object& effect, Object& parent);

}  // namespace UIEffects

}  // namespace talvora
