#pragma once

#include <string>
#include <vector>

#include "pipeline/packer/models/ModelSource.hpp"

namespace talvora::pipeline {

// The plants on hills, where carts can't drive.
enum class Growth { Pines, Birches, Cacti, Crystals };

// A map's ground as rows of letters from north to south, as in MapGround.
struct GroundPlan {
  float cellSize = 10;  // in the game's units
  Vec2 southWest{0};    // world position of the drawing's lower left corner
  std::vector<std::string> rows;
  std::vector<Vec2> paved;  // centres of round areas without plants
  bool isVillage = false;   // if true, makeIsland creates the ground
  Growth growth = Growth::Pines;

  // `x` and `z` are counted from the south-west. Returns `outside` for cells outside the drawing.
  char letterAt(int x, int z, char outside) const;
};

struct GroundColours {
  Colour field, road, rock, water, shore;
};

// Creates flat meadows, winding roads, lakes and wooded hills, which extend beyond the view of any camera. Carts can
// drive on the meshes "Grass" and "Road".
ModelSource::Model makeTerrain(const std::string& path, const GroundPlan& plan, const GroundColours& colours);

}  // namespace talvora::pipeline
