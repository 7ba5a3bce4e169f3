#pragma once

#include <memory>

#include "client/state/rules/VillageGrid.hpp"
#include "engine/scene/Object.hpp"
#include "engine/visual/Mesh.hpp"

namespace talvora {

// Draws a square on each cell under the building that is being placed. The colour shows whether the cell is free. All
// squares form one mesh in world coordinates.
class TerrainGrid : public Component {
 public:
  float yOffset = 1;  // height above `terrainHeight`
  Colour cellColourValid, cellColourInvalid;

  bool GridShown() const;
  void UpdatePosition(const VillageGrid& grid, const Footprint& cells, float terrainHeight);  // also shows the grid
  void Clear();

  void onCreated() override;

 private:
  std::shared_ptr<Mesh> mesh_ = std::make_shared<Mesh>();

  DESCRIBE(FIELDS(yOffset, cellColourValid, cellColourInvalid))
};

}  // namespace talvora
