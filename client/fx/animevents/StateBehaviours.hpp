#pragma once

#include <vector>

#include "engine/anim/StateBehaviour.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

// Hides the previous state's looping effects.
class AnimatorStateEnterDeactiveLoopFx : public StateBehaviour {
 public:
  void onStateEnter(Animator& animator, const StateInfo& state) override;
};

// Used for all animation states of a cart. Stops the previous state's looping effects, and counts how often the clip
// has repeated.
class CartStateChange : public StateBehaviour {
 public:
  void onStateEnter(Animator& animator, const StateInfo& state) override;
  void onStateStep(Animator& animator, const StateInfo& state) override;

 private:
  float nextNormalizedTime_ = 1;
};

// Notifies game code when its state begins, ends, or has played its clip:
//   animator.behaviour<AnimatorStateSender>()->OnStateEnd.push_back({this, &Bush::OnBlastEnd});
class AnimatorStateSender : public StateBehaviour {
 public:
  Signal<> OnStateEnterSend, OnStateExitSend;
  std::vector<Action<>> OnStateEnd;  // called once when the clip has ended, then removed

  void onStateEnter(Animator& animator, const StateInfo& state) override;
  void onStateStep(Animator& animator, const StateInfo& state) override;
  void onStateExit(Animator& animator, const StateInfo& state) override;
};

}  // namespace talvora
