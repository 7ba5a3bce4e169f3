#pragma once

#include <vector>

#include "engine/visual/Frame.hpp"

namespace talvora {

struct RibbonPoint {
  Vec3 position;
  float width;
  Colour colour;
  float along;  // horizontal position in the sprite, from 0 to 1
};

// Adds a flat strip that runs through the points and faces the camera.
void addRibbon(View& view, const ShapeDraw& state, Rect uv, const std::vector<RibbonPoint>& points, Vec3 viewDirection);

}  // namespace talvora
