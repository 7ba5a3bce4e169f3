#pragma once

#include <string>
#include <vector>

#include "pipeline/packer/models/ModelSource.hpp"

namespace talvora::pipeline {

// The kind of plants on a map's hills, where carts can't drive.
enum class Growth { Pines, Birches, Cacti, Crystals };

// The plan of a map's ground: rows of letters from north to south. MapGround lists the letters.
struct GroundPlan {
  float cellSize = 10;  // in world units
  Vec2 southWest{0};    // world position of the plan's south-west corner
  std::vector<std::string> rows;
  std::vector<Vec2> paved;  // centres of the round areas without plants
  bool isVillage = false;   // if true, makeIsland creates the ground instead of makeTerrain
  Growth growth = Growth::Pines;

  // `x` and `z` are counted from the south-west corner. Returns `outside` for cells that aren't part of the plan.
  char letterAt(int x, int z, char outside) const;
};

struct GroundColours {
  Colour field, road, rock, water, shore;
};

// Creates a map's ground with meadows, roads, lakes and wooded hills. It extends beyond the view of any camera. Carts
// can drive on the meshes "Grass" and "Road".
ModelSource::Model makeTerrain(const std::string& path, const GroundPlan& plan, const GroundColours& colours);

}  // namespace talvora::pipeline
