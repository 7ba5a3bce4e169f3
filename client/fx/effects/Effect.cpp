/*
 * Ties playback to the object's active state, and hides, pools or destroys the object once a
 * non-looping effect has finished.
 */
#include "client/fx/effects/Effect.hpp"

#include "client/foundation/pools/InstancePoolManager.hpp"

namespace talvora {

void Effect::Play() {
  object().setActive(true);
  player_.Play();
}

void Effect::Stop() {
  player_.Clear();
  object().setActive(false);
}

void Effect::onUpdate() {
  if (IsLoop || !player_.IsFinished(AnimationRepeatTime)) return;
  if (!AutoDestroy) return object().setActive(false);
  InstancePoolManager* pools = InstancePoolManager::InstanceOrNull();
  // Objects that didn't come from a pool can't be returned to one.
  if (pools && pools->IsManagedInstance(object()))
    pools->Return(object());
  else
    object().destroy();
}

}  // namespace talvora
