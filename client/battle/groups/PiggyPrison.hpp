#pragma once

#include "engine/anim/Animator.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

// The cage in the middle of a camp. When its piggy has run off, it hides itself.
class PiggyPrison : public Component {
 public:
  enum class State : std::int32_t { Idle = 0, Free = 1, Max = 2, Min = 0 };  // the animator's parameter "State"

  void SetState(State state);
  State GetState() const { return state_; }
  // Runs once, when it has hidden itself or was shut again.
  void SetCallbacl(Action<> onFreeComplete) { onFreeComplete_ = std::move(onFreeComplete); }
  // Whether that will ever come.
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
