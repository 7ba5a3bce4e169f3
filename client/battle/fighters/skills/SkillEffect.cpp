#include "client/battle/fighters/skills/SkillEffect.hpp"

#include <algorithm>

#include "client/foundation/pools/InstancePoolManager.hpp"
#include "engine/anim/Animator.hpp"
#include "engine/visual/renderers/Particles.hpp"

namespace talvora {

void EffectPlayer::Gather(const Object& root) {
  for (Animator* animator : root.getAllInChildren<Animator>(true)) animators_.push_back(animator);
  for (Particles* particles : root.getAllInChildren<Particles>(true)) particles_.push_back(particles);
}

void EffectPlayer::Play() {
  for (const Ref<Animator>& animator : animators_) animator->play("EffectAni");
  for (const Ref<Particles>& particles : particles_) particles->play();
}

void EffectPlayer::Clear() {
  for (const Ref<Particles>& particles : particles_) {
    if (particles) particles->stopAndClear();
  }
}

bool EffectPlayer::IsOver() const {
  const auto plays = [](const Ref<Animator>& animator) {
    return animator->isInTransition() || animator->currentState().normalizedTime < 1;
  };
  const auto lives = [](const Ref<Particles>& particles) { return particles->isAlive(); };
  return std::ranges::none_of(animators_, plays) && std::ranges::none_of(particles_, lives);
}

void SkillEffect::onUpdate() {
  if (player_.IsOver()) ReturnToPool(object());
}

Object* TakeSkillEffect(std::string_view name) {
  if (name.empty()) return nullptr;
  Object* effect =
      InstancePoolManager::Instance().PopOrInstantiateFromResources("SkillEffect/" + std::string(name), true);
  if (effect) effect->setParent(nullptr);
  return effect;
}

Object* ShowSkillEffect(std::string_view name, Object* point, Vec3 offset) {
  Object* effect = TakeSkillEffect(name);
  if (!effect) return nullptr;
  if (point && !point->isActive()) {
    // The blow that made a monster vanish is still seen, and doesn't wait for the monster's return.
    effect->setPosition(point->toWorld(offset));
  } else {
    effect->setParent(point, false);
    effect->setLocalPosition(offset);
  }
  effect->setLocalRotation(fromEuler(Vec3(0)));
  return effect;
}

void BorrowedEffect::GiveBack() {
  const Ref<Object> effect = std::exchange(effect_, nullptr);
  if (effect && effect->deactivations() == deactivations_) ReturnToPool(*effect);
}

}  // namespace talvora
