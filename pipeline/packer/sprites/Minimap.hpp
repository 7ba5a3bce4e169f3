#pragma once

#include "engine/visual/Picture.hpp"
#include "pipeline/packer/models/Terrain.hpp"

namespace talvora::pipeline {

// A map's ground from above, north up. The square picture spans the longer edge of the drawing from its south-west
// corner. `growth` are the places in the world that get a dot.
struct MinimapDot {
  Vec2 place;
  Colour colour;
};
Picture drawMinimap(const GroundPlan& plan, const GroundColours& colours, const std::vector<MinimapDot>& growth);

}  // namespace talvora::pipeline
