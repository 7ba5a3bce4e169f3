#pragma once

#include "engine/anim/Animator.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

// The cage in the middle of a camp. It hides itself when its piggy has run away.
class PiggyPrison : public Component {
 public:
  // Values of the animator's parameter "State".
  enum class State : std::int32_t { Idle = 0, Free = 1, Max = 2, Min = 0 };

  void SetState(State state);
  State GetState() const { return state_; }
  // The callback is called once: when the piggy has escaped, or when the cage is closed before that.
  void SetCallbacl(Action<> onFreeComplete) { onFreeComplete_ = std::move(onFreeComplete); }
  // If this is false, don't wait for the cage to open, because it can't play its animation.
  bool CanOpen() const { return animator_ && isActiveAndEnabled(); }

  void onCreated() override { animator_ = object().getInChildren<Animator>(true); }
  void onEnabled() override { SetState(State::Idle); }
  void onUpdate() override;

 private:
  State state_ = State::Idle;
  Ref<Animator> animator_;
  Action<> onFreeComplete_;

  DESCRIBE()
};

}  // namespace talvora
