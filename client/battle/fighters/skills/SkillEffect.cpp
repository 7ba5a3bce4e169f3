#include "client/battle/fighters/skills/SkillEffect.hpp"

#include "client/foundation/pools/InstancePoolManager.hpp"

namespace talvora {

void SkillEffect::onUpdate() {
  if (player_.IsFinished()) ReturnToPool(object());
}

Object* SpawnSkillEffect(std::string_view name) {
  if (name.empty()) return nullptr;
  Object* effect =
      InstancePoolManager::Instance().PopOrInstantiateFromResources("SkillEffect/" + std::string(name), true);
  if (effect) effect->setParent(nullptr);
  return effect;
}

Object* ShowSkillEffect(std::string_view name, Object* point, Vec3 offset) {
  Object* effect = SpawnSkillEffect(name);
  if (!effect) return nullptr;
  if (point && !point->isActive()) {
    // The effect wouldn't play as the child of a monster that has just disappeared, so show it in the world.
    effect->setPosition(point->toWorld(offset));
  } else {
    effect->setParent(point, false);
    effect->setLocalPosition(offset);
  }
  effect->setLocalRotation(fromEuler(Vec3(0)));
  return effect;
}

void BorrowedEffect::End() {
  const Ref<Object> effect = std::exchange(effect_, nullptr);
  if (effect && effect->deactivationCount() == deactivations_) ReturnToPool(*effect);
}

}  // namespace talvora
