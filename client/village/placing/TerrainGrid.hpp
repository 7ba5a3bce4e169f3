#pragma once

#include <memory>

#include "client/state/rules/VillageGrid.hpp"
#include "engine/scene/Object.hpp"
#include "engine/visual/Mesh.hpp"

namespace talvora {

// The squares under a building that is being placed: each says whether its cell is free. They are one mesh, in the
// world's own space.
class TerrainGrid : public Component {
 public:
  float yOffset = 1;  // above the height that it is given
  Colour cellColourValid, cellColourInvalid;

  bool GridShown() const;
  void UpdatePosition(const VillageGrid& grid, const Footprint& cells, float terrainHeight);  // and shows them
  void Clear();

  void onCreated() override;

 private:
  std::shared_ptr<Mesh> mesh_ = std::make_shared<Mesh>();

  DESCRIBE(FIELDS(yOffset, cellColourValid, cellColourInvalid))
};

}  // namespace talvora
