/*
 * Creates copies of templates, either loaded by asset path through the AssetManager or cloned from
 * a live object in that object's own world, and puts them under an optional parent. The overloads
 * that take a position attach the copy first and then set its local transform, so the values are
 * relative to the parent. A failed load travels through these steps as null and reaches the
 * caller.
 */
#include "client/foundation/pools/InstanceUtils.hpp"

#include "client/foundation/assets/AssetManager.hpp"

namespace talvora {
namespace {

Object* InstantiateWithoutCloneSuffix(std::string_view assetPath, Object* parent, bool worldPositionStays) {
  Object* copy = AssetManager::Instance().Instantiate(assetPath, false);
  if (!copy) return nullptr;
  constexpr std::string_view Clone = "(Clone)";
  // Searches again after each removal, so a copy of a copy is cleaned too: "Coin(Clone)(Clone)"
  // becomes "Coin".
  for (auto at = copy->name.find(Clone); at != std::string::npos; at = copy->name.find(Clone)) {
    copy->name.erase(at, Clone.size());
  }
  if (parent) copy->setParent(parent, worldPositionStays);
  return copy;
}

// Passes null through, so callers can wrap an instantiation that may fail without checking it
// first.
Object* SetLocalTransform(Object* object, Vec3 position, Vec3 angle, Vec3 scale) {
  if (!object) return nullptr;
  object->setLocalPosition(position);
  object->setLocalRotation(fromEuler(angle));
  object->setLocalScale(scale);
  return object;
}

}  // namespace

Object* InstanceUtils::InstantiateWithoutClone(std::string_view assetPath, Object* parent) {
  return InstantiateWithoutCloneSuffix(assetPath, parent, true);
}

Object* InstanceUtils::InstantiateWithoutClone(std::string_view assetPath, Object* parent, Vec3 position, Vec3 angle,
                                               Vec3 scale, bool isActive) {
  Object* copy = SetLocalTransform(InstantiateWithoutCloneSuffix(assetPath, parent, true), position, angle, scale);
  if (copy) copy->setActive(isActive);
  return copy;
}

Object* InstanceUtils::SpawnObject(const Object& sample, Object* parent, bool worldPositionStays) {
  Object& copy = sample.world().clone(sample);
  if (parent) copy.setParent(parent, worldPositionStays);
  return &copy;
}

Object* InstanceUtils::SpawnObject(const Object& sample, Object* parent, Vec3 position, Vec3 angle, Vec3 scale) {
  return SetLocalTransform(SpawnObject(sample, parent), position, angle, scale);
}

Object* InstanceUtils::SpawnObjectInside(const Object& sample, Object& parent) {
  // A clone of a sample is never null here, so the result is used unchecked. Zero offset, zero
  // angle and scale 1 align it with the parent.
  Object* copy = SpawnObject(sample, &parent, Vec3(0), Vec3(0), Vec3(1));
  copy->setLayerRecursively(parent.layer);
  return copy;
}

Object* InstanceUtils::SpawnObject(std::string_view assetPath, Object* parent, bool worldPositionStays) {
  return InstantiateWithoutCloneSuffix(assetPath, parent, worldPositionStays);
}

Object* InstanceUtils::SpawnObject(std::string_view assetPath, Object* parent, Vec3 position, Vec3 angle, Vec3 scale) {
  return SetLocalTransform(InstantiateWithoutCloneSuffix(assetPath, parent, false), position, angle, scale);
}

Object* InstanceUtils::SpawnParticle(std::string_view assetPath, Object* parent, Vec3 position, bool isAutoDestroy) {
  Object* copy = AssetManager::Instance().Instantiate(assetPath, false);
  if (!copy) return nullptr;
  if (parent) copy->setParent(parent);
  // Set after attaching to the parent, so that the change of parent can't move the effect away
  // from the requested position.
  copy->setPosition(position);
  // Looked up by name, because the component is defined in client/fx, which depends on this module.
  const TypeData* autoDestroy = TypeTable::find("ParticleSystemAutoDestroy");
  // If the type isn't registered, the effect is still created, but without this component.
  if (isAutoDestroy && autoDestroy) copy->add(*autoDestroy);
  return copy;
}

}  // namespace talvora
