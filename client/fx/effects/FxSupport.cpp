/*
 * Shared helpers for random values, rotation and sprite sheet tiles.
 */
#include "client/fx/effects/FxSupport.hpp"

#include <glm/common.hpp>

#include "engine/app/App.hpp"
#include "engine/visual/Material.hpp"

namespace talvora {

float RandomBetween(Vec2 range) { return App::current().random().range(range.x, range.y); }

Vec3 RandomAngles(Vec2 x, Vec2 y, Vec2 z) { return {RandomBetween(x), RandomBetween(y), RandomBetween(z)}; }

void RotateBy(Object& object, Vec3 angles) {
  // Multiplying on the right turns about the object's own axes. Normalizing stops rounding errors
  // from growing over repeated calls.
  object.setLocalRotation(glm::normalize(object.localRotation() * fromEuler(angles)));
}

Rect SpriteSheet::GetTileRect(int tile) const {
  const Vec2 size = 1.0f / Vec2(Columns, Rows);
  // Tiles count from the top, but texture rows from the bottom. With 4 columns and 2 rows, tile 5
  // starts at (0.25, 0).
  return {glm::clamp(Vec2(tile % Columns, Rows - 1 - tile / Columns) * size, 0.0f, 1.0f), size};
}

void SpriteSheet::Show(int tile, Material& material) const {
  const Rect window = GetTileRect(tile);
  material.textureOffset = window.min;
  material.textureScale = window.size;
}

}  // namespace talvora
