#pragma once

#include <string_view>

#include "engine/scene/World.hpp"

namespace talvora {

// Instantiates templates without a pool. The functions return null if there is no such template. Angles are in degrees.
namespace InstanceUtils {

// The copy has the template's name, without "(Clone)" at the end.
Object* InstantiateWithoutClone(std::string_view assetPath, Object* parent);
Object* InstantiateWithoutClone(std::string_view assetPath, Object* parent, Vec3 position, Vec3 angle, Vec3 scale,
                                bool isActive);

Object* SpawnObject(const Object& sample, Object* parent, bool worldPositionStays = true);
Object* SpawnObject(const Object& sample, Object* parent, Vec3 position, Vec3 angle, Vec3 scale);
// Creates a copy at the parent's position and on its layer.
Object* SpawnObjectInside(const Object& sample, Object& parent);
Object* SpawnObject(std::string_view assetPath, Object* parent, bool worldPositionStays);
Object* SpawnObject(std::string_view assetPath, Object* parent, Vec3 position, Vec3 angle, Vec3 scale);

// Creates an effect at a position in the world. With `isAutoDestroy`, it is destroyed when it ends.
Object* SpawnParticle(std::string_view assetPath, Object* parent, Vec3 position, bool isAutoDestroy);

// Returns the first component of type T on `root` or a descendant, including inactive objects.
template <class T>
T* FindComponentInTree(const Object& root) {
  return root.getInChildren<T>(true);
}

}  // namespace InstanceUtils

}  // namespace talvora
