#include "client/ui/framework/widgets/UIEffects.hpp"

#include "client/foundation/helpers/ObjectExtension.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "engine/flow/DelayedCalls.hpp"
#include "engine/visual/renderers/Particles.hpp"

namespace talvora {
namespace {

constexpr float PixelsPerUnit = 40;

}  // namespace

Object* UIEffects::Show(std::string_view path, Object& parent) {
  Object* effect = InstancePoolManager::Instance().PopOrInstantiateFromResources(path, true);
  if (!effect) return nullptr;
  effect->setParent(&parent, false);
  effect->setLayerRecursively(parent.layer);
  effect->setLocalPosition(Vec3(0));
  effect->setLocalRotation(fromEuler(Vec3(0)));
  for (Particles* particles : effect->getAllInChildren<Particles>(true)) particles->scale = PixelsPerUnit;
  return effect;
}

void UIEffects::Play(std::string_view path, Object& parent, Vec3 position) {
  Object* effect = Show(path, parent);
  if (!effect) return;
  effect->setPosition(position);
  const auto finish = [effect = Ref<Object>(effect)] {
    if (effect) InstancePoolManager::Instance().Return(*effect);
  };
  effect->world().service<DelayedCalls>().call(*effect, {effect, finish}, GetParticleDuration(*effect));
}

}  // namespace talvora
