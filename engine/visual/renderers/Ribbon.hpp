#pragma once

#include <vector>

#include "engine/visual/Frame.hpp"

namespace talvora {

struct RibbonPoint {
  Vec3 position;
  float width;
  Colour colour;
  float along;  // where in the sprite it lies, from 0 at its left edge to 1 at its right
};

// A strip through the points that keeps its flat side towards the eye.
void addRibbon(View& view, const ShapeDraw& state, Rect uv, const std::vector<RibbonPoint>& points, Vec3 viewDirection);

}  // namespace talvora
