/*
 * Connects animator states to game code. Two behaviours forward state changes to the
 * AnimationEventHandler on the animator's object, and do nothing if it has none. The third
 * notifies its own listeners instead.
 */
#include "client/fx/animevents/StateBehaviours.hpp"

#include <utility>

#include "client/fx/animevents/AnimationEventHandler.hpp"
#include "engine/anim/Animator.hpp"

namespace talvora {

STATE_BEHAVIOUR(AnimatorStateEnterDeactiveLoopFx);
STATE_BEHAVIOUR(AnimatorStateSender);
STATE_BEHAVIOUR(CartStateChange);

void AnimatorStateEnterDeactiveLoopFx::onStateEnter(Animator& animator, const StateInfo&) {
  if (auto* handler = animator.object().get<AnimationEventHandler>()) handler->DeactiveLoopFx();
}

void CartStateChange::onStateEnter(Animator& animator, const StateInfo&) {
  // Restart the count, since the previous visit to this state may have raised it.
  nextNormalizedTime_ = 1;
  if (auto* handler = animator.object().get<AnimationEventHandler>()) handler->OnChangeAnimatorState();
}

void CartStateChange::onStateStep(Animator& animator, const StateInfo& state) {
  // Counts at most one loop per step. After a jump from 0.9 to 2.2, this step counts one and the
  // next step the other.
  if (state.normalizedTime < nextNormalizedTime_) return;
  ++nextNormalizedTime_;
  if (auto* handler = animator.object().get<AnimationEventHandler>()) handler->OnIncreaseStateLoopCount();
}

void AnimatorStateSender::onStateEnter(Animator&, const StateInfo&) { OnStateEnterSend(); }
void AnimatorStateSender::onStateExit(Animator&, const StateInfo&) { OnStateExitSend(); }

void AnimatorStateSender::onStateStep(Animator&, const StateInfo& state) {
  if (state.normalizedTime < 1) return;
  // Clear the list first, because a callback may add itself again.
  for (const Action<>& heard : std::exchange(OnStateEnd, {})) runGuarded("callback", heard);
}

}  // namespace talvora
