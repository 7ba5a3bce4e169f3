#include "client/fx/effects/Effect.hpp"

#include <algorithm>

#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/fx/effects/FxSupport.hpp"
#include "engine/anim/Animator.hpp"
#include "engine/visual/renderers/Particles.hpp"

namespace talvora {

void Effect::onCreated() {
  animators_ = CollectBelow<Animator>(object(), true);
  particles_ = CollectBelow<Particles>(object(), true);
}

void Effect::Play() {
  object().setActive(true);
  for (const Ref<Animator>& animator : animators_) {
    if (animator) animator->play("EffectAni");
  }
  for (const Ref<Particles>& particles : particles_) {
    if (particles) particles->play();
  }
}

void Effect::Stop() {
  for (const Ref<Particles>& particles : particles_) {
    if (particles) particles->stopAndClear();
  }
  object().setActive(false);
}

// What is switched off stands still, and would keep the effect for ever.
bool Effect::IsOver() const {
  const auto isPlaying = [&](const Ref<Animator>& animator) {
    if (!animator || !animator->isActiveAndEnabled()) return false;
    return animator->isInTransition() || animator->currentState().normalizedTime < float(AnimationRepeatTime);
  };
  const auto isAlive = [](const Ref<Particles>& particles) {
    return particles && particles->isActiveAndEnabled() && particles->isAlive();
  };
  return std::ranges::none_of(animators_, isPlaying) && std::ranges::none_of(particles_, isAlive);
}

void Effect::onUpdate() {
  if (IsLoop || !IsOver()) return;
  if (!AutoDestroy) return object().setActive(false);
  InstancePoolManager* pools = InstancePoolManager::InstanceOrNone();
  if (pools && pools->IsManagedInstance(object()))
    pools->Return(object());
  else
    object().destroy();
}

}  // namespace talvora
