/*
 * Turns a list of points into a strip that faces the camera. The distance along the points is
 * measured first, because width, colour and sprite position all follow from it. Each point then
 * becomes one ribbon point, and addRibbon() builds the triangles.
 */
#include "engine/visual/renderers/Line.hpp"

#include <glm/geometric.hpp>

#include "engine/visual/renderers/Ribbon.hpp"

namespace talvora {

void Line::Describe(TypeInfo<Line>& type) {
  type.inherits<Renderer>()
      .field("points", &Line::points)
      .field("inWorld", &Line::inWorld)
      .field("width", &Line::width)
      .field("endWidth", &Line::endWidth)
      .field("colour", &Line::colour)
      .field("endColour", &Line::endColour)
      .field("sprite", &Line::sprite)
      .field("spriteLength", &Line::spriteLength)
      .field("spriteOffset", &Line::spriteOffset);
}

void Line::draw(ViewContext& context) const {
  if (points.size() < 2) return;
  std::vector<float> lengths{0};
  for (std::size_t i = 1; i < points.size(); ++i) {
    lengths.push_back(lengths.back() + glm::distance(points[i - 1], points[i]));
  }
  // Points that all coincide have no length, and dividing by the total below would give NaN.
  if (lengths.back() <= 0) return;

  const Colour all = tint();
  std::vector<RibbonPoint> ribbon;
  for (std::size_t i = 0; i < points.size(); ++i) {
    const float t = lengths[i] / lengths.back();
    const Colour c = lerp(colour, endColour, t);
    // Lengths of 0, 1 and 4 give t = 0, 0.25 and 1. With a spriteLength of 2 and no offset, the
    // sprite positions are 0, 0.5 and 2. Lengths are measured in the points' own space, before
    // toWorld().
    const float along = spriteLength > 0 ? lengths[i] / spriteLength - spriteOffset : t;
    ribbon.push_back({inWorld ? points[i] : object().toWorld(points[i]),
                      lerp(width, endWidth, t),
                      {c.r * all.r, c.g * all.g, c.b * all.b, c.a * all.a},
                      along});
  }
  addRibbon(context.view, {.texture = sprite.texture}, sprite.uv(), ribbon, context.forward);
}

REGISTER_COMPONENT(Line);

}  // namespace talvora
