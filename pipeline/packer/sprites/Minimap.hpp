#pragma once

#include <map>
#include <string>

#include "engine/visual/Picture.hpp"
#include "pipeline/packer/models/Terrain.hpp"

namespace talvora::pipeline {

// The pictures of sprites/minimap.txt.
using MinimapArt = std::map<std::string, Picture, std::less<>>;

struct MinimapThing {
  Vec2 place;           // x and z in the world
  const Picture* sign;  // stands there on its lower edge
};

// A map from above, north up. The square picture spans the longer edge of the drawing from its south-west corner.
Picture drawMinimap(const GroundPlan& plan, const GroundColours& colours, const MinimapArt& art,
                    const std::vector<MinimapThing>& things);

}  // namespace talvora::pipeline
