/*
 * Steps a world's active animators in the order they were added. Removal only empties a slot, so
 * the list can change while step() walks it; the next step closes the gaps and renumbers the slots
 * first.
 */
#include "engine/anim/AnimatorSystem.hpp"

#include "engine/anim/Animator.hpp"
#include "engine/anim/CurveBinding.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

void AnimatorSystem::add(Animator& animator) {
  animator.slot_ = static_cast<int>(animators_.size());
  animators_.push_back(&animator);
}

void AnimatorSystem::remove(Animator& animator) {
  animators_[animator.slot_] = nullptr;
  holes_ = true;
}

void AnimatorSystem::step(float seconds) {
  if (std::exchange(holes_, false)) {
    std::erase(animators_, nullptr);
    for (std::size_t i = 0; i < animators_.size(); ++i) animators_[i]->slot_ = static_cast<int>(i);
  }
  // Behaviours and events may activate further ones: those step from the next frame on.
  const std::size_t count = animators_.size();
  // Indexes instead of iterating, because add() may reallocate the list meanwhile.
  for (std::size_t i = 0; i < count; ++i) {
    if (Animator* animator = animators_[i]) guarded("animator", [&] { animator->step(seconds); });
  }
}

void stepAnimators(World& world, float seconds) { world.service<AnimatorSystem>().step(seconds); }

}  // namespace talvora
