#pragma once

#include <string_view>

#include "engine/scene/World.hpp"

namespace talvora {

// Single copies of templates. All yield none where there is no such template. Angles are in degrees.
namespace InstanceUtils {

// Named like the template, without "(Clone)".
Object* InstantiateWithoutClone(std::string_view assetPath, Object* parent);
Object* InstantiateWithoutClone(std::string_view assetPath, Object* parent, Vec3 position, Vec3 angle, Vec3 scale,
                                bool isActive);

Object* SpawnObject(const Object& sample, Object* parent, bool worldPositionStays = true);
Object* SpawnObject(const Object& sample, Object* parent, Vec3 position, Vec3 angle, Vec3 scale);
// At the parent's place and in its layer.
Object* SpawnObjectInside(const Object& sample, Object& parent);
Object* SpawnObject(std::string_view assetPath, Object* parent, bool worldPositionStays);
Object* SpawnObject(std::string_view assetPath, Object* parent, Vec3 position, Vec3 angle, Vec3 scale);

// An effect at a place in the world, which can go by itself once it is over.
Object* SpawnParticle(std::string_view assetPath, Object* parent, Vec3 position, bool isAutoDestroy);

// The first component of type T at or below `root`, inactive objects included.
template <class T>
T* FindComponentInTree(const Object& root) {
  return root.getInChildren<T>(true);
}

}  // namespace InstanceUtils

}  // namespace talvora
