#pragma once

#include "engine/anim/Animator.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

// The chest that a defeated camp leaves behind. It falls from the sky, and then hops until the player collects it.
class TreasureBox : public Component {
 public:
  void onCreated() override { animator_ = object().getInChildren<Animator>(); }
  void onUpdate() override {
    if (!animator_) return;
    const StateInfo playing = animator_->currentState();
    if (playing.is("Base Layer.Regen") && playing.normalizedTime >= 1) animator_->setBool("drop", true);
  }

 private:
  Ref<Animator> animator_;

  DESCRIBE()
};

}  // namespace talvora
