#include "client/world/objects/Wood.hpp"

#include "client/foundation/pools/InstancePoolManager.hpp"
#include "engine/anim/Animator.hpp"
#include "engine/flow/DelayedCalls.hpp"

namespace talvora {
namespace {

constexpr float FallSeconds = 2;

}  // namespace

void Wood::Hide() { ReturnToPool(StandingModel()); }

void Wood::Collect(Piggy* piggy) {
  MapObjectResource::Collect(piggy);
  start(*this, Shake());
}

Routine Wood::Shake() {
  const Ref<Animator> animator = StandingModel() ? StandingModel()->getInChildren<Animator>() : nullptr;
  if (animator) animator->setBool("Select", true);
  // Wait for the end of the animation. If the tree is felled in the meantime, the animator itself resets "Select".
  while (animator && animator->getBool("Select")) {
    const StateInfo state = animator->currentState();
    if (state.is("Base Layer.select") && state.normalizedTime >= 1) animator->setBool("Select", false);
    co_await nextFrame();
  }
}

void Wood::Complete(bool destroyPiggyImmediately) {
  MapObjectResource::Complete(destroyPiggyImmediately);
  world().service<DelayedCalls>().call(*this, {this, &Wood::ChangeToStump}, FallSeconds);
}

void Wood::ChangeToStump() {
  if (IsInState(Record::State::Regen)) ShowModels(SecondBase);  // unless the tree has already regrown
}

}  // namespace talvora
