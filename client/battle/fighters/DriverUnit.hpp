#pragma once

#include <cstdint>

#include "engine/anim/Animator.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

// Controls the pose of the bird that drives the cart.
class DriverUnit : public Component {
 public:
  // Values of the animator's parameter "State".
  enum class State : std::int32_t {
    RideIdle = 0,
    SkillReady = 10,
    SkillCasting = 11,  // changes to SkillCooltime when its clip ends
    SkillCooltime = 12,
    TalkIdle = 20,
  };

  void SetState(State state);
  State GetState() const { return state_; }

  void onCreated() override;
  void onUpdate() override;

 private:
  Ref<Animator> animator_;
  State state_ = State::RideIdle;

  DESCRIBE()
};

}  // namespace talvora
