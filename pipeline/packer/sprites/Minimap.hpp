#pragma once

#include "engine/visual/Picture.hpp"
#include "pipeline/packer/models/Terrain.hpp"

namespace talvora::pipeline {

struct MinimapDot {
  Vec2 place;  // x and z in the world
  Colour colour;
};

// A map's ground from above, north up. The square picture spans the longer edge of the drawing from its south-west
// corner.
Picture drawMinimap(const GroundPlan& plan, const GroundColours& colours, const std::vector<MinimapDot>& dots);

}  // namespace talvora::pipeline
