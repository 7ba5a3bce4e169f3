#pragma once

#include <vector>

#include "engine/scene/Object.hpp"

namespace talvora {

struct Material;

// Returns a random number from range.x to range.y.
float RandomBetween(Vec2 range);
Vec3 RandomAngles(Vec2 x, Vec2 y, Vec2 z);
// Rotates the object about its own axes, in degrees.
void RotateBy(Object& object, Vec3 angles);

// Returns the components of type T on the object and its descendants. Checks isActiveSelf() instead of isActive(),
// which is still false for descendants while onCreated() runs.
template <class T>
std::vector<Ref<T>> CollectComponents(const Object& object, bool includeInactive) {
  std::vector<Ref<T>> kept;
  for (T* found : object.getAllInChildren<T>(true)) {
    const Object* above = &found->object();
    while (above != &object && above->isActiveSelf()) above = above->parent();
    if (includeInactive || above == &object) kept.emplace_back(found);
  }
  return kept;
}

// A texture with tiles of equal size, numbered row by row from the top left.
struct SpriteSheet {
  static constexpr float FramesPerSecond = 30;
  int Columns = 1, Rows = 1;

  int Count() const { return Columns > 0 && Rows > 0 ? Columns * Rows : 0; }
  Rect GetTileRect(int tile) const;  // in texture coordinates
  void Show(int tile, Material& material) const;
};

}  // namespace talvora
