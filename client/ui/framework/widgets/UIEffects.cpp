/*
 * Takes effects from the instance pool, attaches them to a UI object and activates them. Play
 * builds on Show and differs in setting AutoDestroy, which marks the effect for return to the
 * pool.
 */
#include "client/ui/framework/widgets/UIEffects.hpp"

#include <algorithm>

#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/fx/effects/Effect.hpp"
#include "engine/visual/renderers/Particles.hpp"

namespace talvora {
namespace {

constexpr float PixelsPerUnit = 40;

// Returns effects to the pool if their screen was hidden before they had finished.
void ReturnInterruptedEffects(const Object& parent) {
  // Loops over a copy, so that returning a child to the pool can't disturb the iteration.
  for (Object* child : std::vector(parent.children())) {
    const Effect* life = child->isActiveSelf() ? nullptr : child->get<Effect>();
    if (life && life->AutoDestroy) ReturnToPool(*child);
  }
}

}  // namespace

Object* UIEffects::Show(std::string_view path, Object& parent) {
  Object* effect = InstancePoolManager::Instance().PopOrInstantiateFromResources(path, false);
  if (!effect) return nullptr;
  Attach(*effect, parent);
  // A pooled instance may still have the flag from an earlier Play, so it is cleared before the
  // effect becomes active.
  if (auto* life = effect->get<Effect>()) life->AutoDestroy = false;
  effect->setActive(true);
  return effect;
}

Object* UIEffects::Play(std::string_view path, Object& parent, Vec3 position) {
  ReturnInterruptedEffects(parent);
  Object* effect = Show(path, parent);
  if (!effect) return nullptr;
  effect->setPosition(position);
  effect->getOrAdd<Effect>().AutoDestroy = true;
  return effect;
}

float UIEffects::PlayClaimEffect(Object& screen, Vec3 position, bool canClaimNext) {
  SoundManager::Instance().PlayOnce(SoundClip::EffectEventStarGet);
  const char* path = canClaimNext ? "Effect/UIeffect/fx_ui_clear_01" : "Effect/UIeffect/fx_ui_clear_01_end";
  const Object* effect = Play(path, screen, position);
  const auto* stars = effect ? effect->getInChildren<Particles>() : nullptr;
  // With a delay of 0.1, a duration of 0.3 and a lifetime.y of 0.6, this is 1 s. Without
  // particles, the stamp's time remains.
  return std::max(StampSeconds, stars ? stars->delay + stars->duration + stars->lifetime.y : 0);
}

void UIEffects::Attach(Object& effect, Object& parent) {
  effect.setParent(&parent, false);
  effect.setLayerRecursively(parent.layer);
  effect.setLocalPosition(Vec3(0));
  effect.setLocalRotation(fromEuler(Vec3(0)));
  // Assigns the scale rather than multiplying it, so that a reused effect doesn't grow each time.
  for (Particles* particles : effect.getAllInChildren<Particles>(true)) particles->scale = PixelsPerUnit;
}

}  // namespace talvora
