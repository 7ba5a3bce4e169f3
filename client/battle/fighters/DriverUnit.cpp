/*
 * Passes the driver's pose to the animator as an integer, and watches the casting clip in each
 * update, so that the pose moves on to SkillCooltime once the clip has played through.
 */
#include "client/battle/fighters/DriverUnit.hpp"

namespace talvora {

void DriverUnit::onCreated() {
  animator_ = object().getInChildren<Animator>(true);
  SetState(State::RideIdle);
}

void DriverUnit::SetState(State state) {
  state_ = state;
  if (animator_) animator_->setInteger("State", static_cast<int>(state));
}

void DriverUnit::onUpdate() {
  if (state_ != State::SkillCasting || !animator_ || animator_->isInTransition()) return;
  const StateInfo playing = animator_->currentState();
  if (playing.is("Base Layer.SkillCasting") && playing.normalizedTime >= 1) SetState(State::SkillCooltime);
}

}  // namespace talvora
