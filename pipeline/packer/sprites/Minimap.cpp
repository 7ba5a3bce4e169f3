#include "pipeline/packer/sprites/Minimap.hpp"

#include <algorithm>
#include <cmath>

#include "pipeline/packer/sprites/Canvas.hpp"
#include "pipeline/world/SampleWorld.hpp"

namespace talvora::pipeline {

namespace {

constexpr int MinimapPixels = 640;
constexpr int BlurReach = 2;  // cells

// All cells of one letter as a shape with soft outlines: where the share of that letter around a point passes `level`.
Shape regionOf(const GroundPlan& plan, char letter, float cellPixels, float level) {
  const int width = int(plan.rows.front().size()), depth = int(plan.rows.size());
  const auto distance = [=, &plan](Vec2 pixel) {
    const Vec2 cell = Vec2(pixel.x, MinimapPixels - pixel.y) / cellPixels;
    float inside = 0, all = 0;
    for (int z = int(cell.y) - BlurReach; z <= int(cell.y) + BlurReach; ++z) {
      for (int x = int(cell.x) - BlurReach; x <= int(cell.x) + BlurReach; ++x) {
        const float dx = float(x) + 0.5f - cell.x, dz = float(z) + 0.5f - cell.y;
        const float weight = std::exp(-(dx * dx + dz * dz));
        all += weight;
        if (plan.rows[std::size_t(depth - 1 - std::clamp(z, 0, depth - 1))][std::size_t(std::clamp(x, 0, width - 1))] ==
            letter)
          inside += weight;
      }
    }
    return (level - inside / all) * 2 * cellPixels;
  };
  return {{Vec2(0), Vec2(MinimapPixels)}, distance};
}

ShapePaint flat(Colour colour, float rim = 0, Colour rimColour = {}) {
  return {.top = colour, .bottom = colour, .rimColour = rimColour, .rim = rim};
}

Colour darker(Colour colour) { return mix(colour, {0, 0, 0, 1}, 0.22f); }

}  // namespace

Picture drawMinimap(const GroundPlan& plan, const GroundColours& colours, const std::vector<MinimapDot>& dots) {
  const float cellPixels = float(MinimapPixels) / float(std::max(plan.rows.size(), plan.rows.front().size()));
  Canvas canvas(MinimapPixels, MinimapPixels);
  canvas.paint(makeShape("round", {Vec2(-2), Vec2(MinimapPixels + 4)}, 0), flat(colours.field));
  canvas.paint(regionOf(plan, MapGround::Water, cellPixels, 0.35f), flat(colours.water, 3.5f, colours.shore));
  canvas.paint(regionOf(plan, MapGround::Road, cellPixels, 0.27f), flat(colours.road));
  canvas.paint(regionOf(plan, MapGround::Rock, cellPixels, 0.5f), flat(colours.rock, 3, darker(colours.rock)));
  for (const MinimapDot& dot : dots) {
    const Vec2 cell = (dot.place - plan.southWest) / plan.cellSize;
    const Vec2 middle(cell.x * cellPixels, MinimapPixels - cell.y * cellPixels);
    canvas.paint(makeShape("circle", {middle - 6.5f, Vec2(13)}, 0), flat(dot.colour, 1.5f, darker(dot.colour)));
  }
  return canvas.picture();
}

}  // namespace talvora::pipeline
