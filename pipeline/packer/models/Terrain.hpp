#pragma once

#include <string>
#include <vector>

#include "pipeline/packer/models/ModelSource.hpp"

namespace talvora::pipeline {

// A map's ground as a drawing: rows of letters from north to south, as MapGround has them.
struct GroundPlan {
  float cellSize = 10;  // in the game's units
  Vec2 southWest{0};    // where the drawing's lower left corner lies in the world
  std::vector<std::string> rows;
  bool isVillage = false;  // its ground is made by makeIsland
};

struct GroundColours {
  Colour field, road, rock, water, shore;
};

// One soft landscape: water lies lower, rocks rise, and shores are sandy. It goes on beyond the drawing, so that no
// camera sees its end.
ModelSource::Model makeTerrain(const std::string& path, const GroundPlan& plan, const GroundColours& colours);

}  // namespace talvora::pipeline
