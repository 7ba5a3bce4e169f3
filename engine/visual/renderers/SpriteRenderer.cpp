/*
 * Adds a sprite to the view as a single quad. The object's matrix provides the origin and both
 * axes of the quad. Billboard modes replace the directions of the axes but keep their lengths, so
 * the object's scale still counts.
 */
#include "engine/visual/renderers/SpriteRenderer.hpp"

#include <glm/geometric.hpp>

namespace talvora {

void SpriteRenderer::Describe(TypeInfo<SpriteRenderer>& type) {
  type.inherits<Renderer>()
      .field("sprite", &SpriteRenderer::sprite)
      .field("colour", &SpriteRenderer::colour)
      .field("pixelsPerUnit", &SpriteRenderer::pixelsPerUnit)
      .field("pivot", &SpriteRenderer::pivot)
      .field("flipped", &SpriteRenderer::flipped)
      .field("billboard", &SpriteRenderer::billboard);
}

void SpriteRenderer::draw(ViewContext& context) const {
  if (!sprite) return;
  const Mat4& placement = object().worldMatrix();
  const Vec3 origin(placement[3]);
  // A sprite of 200 by 100 pixels covers 2 by 1 units at 100 pixels per unit. With a pivot of 0.5,
  // its first corner is then 1 unit along -x and 0.5 along -y from the origin.
  const Vec2 size = sprite.size() / pixelsPerUnit;
  Vec3 x(placement[0]), y(placement[1]);
  if (billboard == Billboard::Camera) y = context.up * glm::length(y);
  if (billboard == Billboard::Upright) y = Up * glm::length(y);
  if (billboard == Billboard::Ground) y = glm::normalize(glm::cross(context.right, Up)) * glm::length(y);
  if (billboard != Billboard::None) x = context.right * glm::length(x);
  x *= size.x;
  y *= size.y;
  // For pivots between 0 and 1, no corner is farther from the origin than the sum of both lengths.
  if (!context.sees(origin, glm::length(x) + glm::length(y))) return;

  const Colour all = tint();
  const std::uint32_t mixed = packColour({colour.r * all.r, colour.g * all.g, colour.b * all.b, colour.a * all.a});
  const Vec3 corner = origin - x * pivot.x - y * pivot.y;
  Rect uv = sprite.uv();
  // Mirrors the sprite with a negative width: a range that starts at 0.25 and is 0.5 wide now
  // starts at 0.75 and ends at 0.25.
  if (flipped) uv = {{uv.max().x, uv.min.y}, {-uv.size.x, uv.size.y}};
  context.view.addQuad({.texture = sprite.texture}, {{corner, uv.min, mixed},
                                                     {corner + x, {uv.max().x, uv.min.y}, mixed},
                                                     {corner + y, {uv.min.x, uv.max().y}, mixed},
                                                     {corner + x + y, uv.max(), mixed}});
}

REGISTER_COMPONENT(SpriteRenderer);

}  // namespace talvora
