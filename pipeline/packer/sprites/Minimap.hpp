#pragma once

#include <map>
#include <string>

#include "engine/visual/Picture.hpp"
#include "pipeline/packer/models/Terrain.hpp"

namespace talvora::pipeline {

// The pictures in sprites/minimap.txt, by name.
using MinimapArt = std::map<std::string, Picture, std::less<>>;

struct MinimapThing {
  Vec2 place;           // world position (x and z)
  const Picture* sign;  // drawn with its lower edge at `place`
};

// Draws a square minimap with north at the top. If the plan isn't square, it is aligned to the south-west corner.
Picture drawMinimap(const GroundPlan& plan, const GroundColours& colours, const MinimapArt& art,
                    const std::vector<MinimapThing>& things);

}  // namespace talvora::pipeline
