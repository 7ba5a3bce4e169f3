/*
 * Records where the object has been and draws a ribbon through these places. Each step ages the
 * points, drops expired ones from the back and may add a new one at the front, so the ages rise
 * from front to back. Points are stored in world space and stay behind when the object moves on.
 */
#include "engine/visual/renderers/Trail.hpp"

#include <glm/geometric.hpp>

#include "engine/visual/renderers/Ribbon.hpp"

namespace talvora {

void Trail::Describe(TypeInfo<Trail>& type) {
  type.inherits<Renderer>()
      .field("time", &Trail::time)
      .field("width", &Trail::width)
      .field("endWidth", &Trail::endWidth)
      .field("colour", &Trail::colour)
      .field("endColour", &Trail::endColour)
      .field("spacing", &Trail::spacing)
      .field("sprite", &Trail::sprite)
      .field("additive", &Trail::additive);
}

void Trail::onDisabled() {
  Renderer::onDisabled();
  clear();
}

void Trail::step(float seconds) {
  for (Point& point : points_) point.age += seconds;
  while (!points_.empty() && points_.back().age >= time) points_.pop_back();
  // No point may be added now, because draw() divides by `time`.
  if (time <= 0) return;
  const Vec3 here = object().position();
  if (points_.empty() || glm::distance(points_.front().position, here) >= spacing) points_.push_front({here, 0});
}

void Trail::draw(ViewContext& context) const {
  if (points_.empty()) return;
  const Colour all = tint();
  std::vector<RibbonPoint> ribbon;
  const auto add = [&](Vec3 position, float age) {
    const float t = age / time;
    const Colour c = lerp(colour, endColour, t);
    ribbon.push_back({position, lerp(width, endWidth, t), {c.r * all.r, c.g * all.g, c.b * all.b, c.a * all.a}, t});
  };
  // The ribbon starts at the object itself, since the newest stored point can lag behind by up to
  // `spacing`.
  add(object().position(), 0);
  for (const Point& point : points_) add(point.position, point.age);
  addRibbon(context.view, {.texture = sprite.texture, .blend = additive ? Blend::Additive : Blend::Alpha}, sprite.uv(),
            ribbon, context.forward);
}

REGISTER_COMPONENT(Trail);

}  // namespace talvora
