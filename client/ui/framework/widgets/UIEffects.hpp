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
// Plays stars over a row whose reward has been claimed. Meanwhile, the screen fades in the row's "claimed" stamp,
// within StampSeconds. Returns the seconds until both animations have ended. `canClaimNext` selects the stars for a row
// whose next reward can be claimed, too.
constexpr float StampSeconds = 0.5f;
float PlayClaimEffect(Object& screen, Vec3 position, bool canClaimNext);
// Attaches an effect that isn't from the pool.
void Attach(Object& effect, Object& parent);

}  // namespace UIEffects

}  // namespace talvora
