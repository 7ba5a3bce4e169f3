#pragma once

#include <map>
#include <string>

#include "engine/visual/Picture.hpp"
#include "pipeline/packer/models/Terrain.hpp"

namespace talvora::pipeline {

// The pictures of sprites/minimap.txt, by name.
using MinimapArt = std::map<std::string, Picture, std::less<>>;

struct MinimapThing {
  Vec2 place;           // world position (x and z)
  const Picture* sign;  // drawn with its lower edge at that position
};

// Draws a map with north at the top. The picture is a square with the length of the drawing's longer side, and starts
// at its south-west corner.
Picture drawMinimap(const GroundPlan& plan, const GroundColours& colours, const MinimapArt& art,
                    const std::vector<MinimapThing>& things);

}  // namespace talvora::pipeline
