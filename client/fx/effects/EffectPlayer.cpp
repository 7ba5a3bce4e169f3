/*
 * Gathers the parts of an effect once, then starts, clears and polls them as a group. Each use
 * checks the references, since a part can be gone by then.
 */
#include "client/fx/effects/EffectPlayer.hpp"

#include <algorithm>

#include "client/fx/effects/FxSupport.hpp"
#include "engine/anim/Animator.hpp"
#include "engine/visual/renderers/Particles.hpp"

namespace talvora {

void EffectPlayer::CollectParts(const Object& root) {
  // Inactive parts are included, so that those activated later are known too.
  animators_ = CollectComponents<Animator>(root, true);
  particles_ = CollectComponents<Particles>(root, true);
}

void EffectPlayer::Play() {
  for (const Ref<Animator>& animator : animators_) {
    if (animator) animator->play("EffectAni");
  }
  for (const Ref<Particles>& particles : particles_) {
    if (particles) particles->play();
  }
}

void EffectPlayer::Clear() {
  for (const Ref<Particles>& particles : particles_) {
    if (particles) particles->stopAndClear();
  }
}

// Ignores disabled animators and particles, which would never finish.
bool EffectPlayer::IsFinished(std::int32_t repeats) const {
  const auto isPlaying = [&](const Ref<Animator>& animator) {
    if (!animator || !animator->isActiveAndEnabled()) return false;
    // The whole part of normalizedTime counts completed plays: 1.5 is still playing if repeats is
    // 2. A transition counts as playing whatever the time.
    return animator->isInTransition() || animator->currentState().normalizedTime < static_cast<float>(repeats);
  };
  const auto isAlive = [](const Ref<Particles>& particles) {
    return particles && particles->isActiveAndEnabled() && particles->isAlive();
  };
  // Without any parts, both tests hold and the effect is finished at once.
  return std::ranges::none_of(animators_, isPlaying) && std::ranges::none_of(particles_, isAlive);
}

}  // namespace talvora
