#pragma once

#include <vector>

#include "engine/anim/StateBehaviour.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

// Hides the looping effects of the state before.
class AnimatorStateEnterDeactiveLoopFx : public StateBehaviour {
 public:
  void onStateEnter(Animator& animator, const StateInfo& state) override;
};

// On each state of a cart: the dust of the state before runs out, and the handler learns of each further pass.
class CartStateChange : public StateBehaviour {
 public:
  void onStateEnter(Animator& animator, const StateInfo& state) override;
  void onStateStep(Animator& animator, const StateInfo& state) override;

 private:
  float nextNormalizedTime_ = 1;
};

// Tells game code of its state:
//   animator.behaviour<AnimatorStateSender>()->OnStateEnd.push_back({this, &Bush::OnBlastEnd});
class AnimatorStateSender : public StateBehaviour {
 public:
  Signal<> OnStateEnterSend, OnStateExitSend;
  std::vector<Action<>> OnStateEnd;  // once the clip has played through; whoever has heard it is forgotten

  void onStateEnter(Animator& animator, const StateInfo& state) override;
  void onStateStep(Animator& animator, const StateInfo& state) override;
  void onStateExit(Animator& animator, const StateInfo& state) override;
};

}  // namespace talvora
