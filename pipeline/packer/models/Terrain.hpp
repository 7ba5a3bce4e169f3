#pragma once

#include <string>
#include <vector>

#include "pipeline/packer/models/ModelSource.hpp"

namespace talvora::pipeline {

// What grows where no cart can go.
enum class Growth { Pines, Birches, Cacti, Crystals };

// A map's ground as a drawing: rows of letters from north to south, as MapGround has them.
struct GroundPlan {
  float cellSize = 10;  // in the game's units
  Vec2 southWest{0};    // where the drawing's lower left corner lies in the world
  std::vector<std::string> rows;
  std::vector<Vec2> paved;  // the middles of round places on which nothing grows
  bool isVillage = false;   // its ground is made by makeIsland
  Growth growth = Growth::Pines;

  // Cells are counted from the south-west.
  char letterAt(int x, int z, char outside) const;
};

struct GroundColours {
  Colour field, road, rock, water, shore;
};

// Flat meadows and winding roads, with lakes below them and overgrown heights around, which go on so far that no camera
// sees their end. The meshes "Grass" and "Road" are what can be walked on.
ModelSource::Model makeTerrain(const std::string& path, const GroundPlan& plan, const GroundColours& colours);

}  // namespace talvora::pipeline
