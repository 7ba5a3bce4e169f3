/*
 * UpdatePosition rebuilds one mesh of coloured squares for the given footprint and then shows it;
 * Clear hides it. The enabled flag of the object's MeshRenderer is the only record of whether the
 * grid is visible. onCreated has to run first, because the other methods use the renderer that it
 * adds.
 */
#include "client/village/placing/TerrainGrid.hpp"

#include <glm/gtc/matrix_transform.hpp>

#include "client/village/map/Ground.hpp"
#include "engine/visual/renderers/MeshRenderer.hpp"

namespace talvora {

void TerrainGrid::onCreated() {
  auto& renderer = object().getOrAdd<MeshRenderer>();
  renderer.mesh = mesh_;
  renderer.castsShadow = false;
  renderer.materials = {std::make_shared<Material>(Material{.shader = Shader::Unlit, .blend = Blend::Alpha})};
  Clear();
}

bool TerrainGrid::GridShown() const { return object().get<MeshRenderer>()->isEnabled(); }
void TerrainGrid::Clear() { object().get<MeshRenderer>()->setEnabled(false); }

void TerrainGrid::UpdatePosition(const VillageGrid& grid, const Footprint& cells, float terrainHeight) {
  constexpr float Side = Village::Ground::CellSize, Gap = 0.3f;
  // Each square is 0.3 smaller than a cell, which leaves a visible strip between neighbours.
  const Mesh square = Mesh::plane(Vec2(Side - Gap));
  Mesh all;
  for (std::int32_t z = cells.Z; z < cells.Z + cells.Height; ++z) {
    for (std::int32_t x = cells.X; x < cells.X + cells.Width; ++x) {
      // Half a cell is added to get from the corner to the centre, so x = 3 gives 3.5 * Side.
      const Vec3 middle = Vec3(x, 0, z) * Side + Vec3(Side / 2, terrainHeight + yOffset, Side / 2);
      all.add(square, glm::translate(Mat4(1), middle), grid.IsBuild(x, z) ? cellColourValid : cellColourInvalid);
    }
  }
  mesh_->setVertices(all.vertices());
  mesh_->setParts(all.parts());
  object().get<MeshRenderer>()->setEnabled(true);
}

}  // namespace talvora
