/*
 * Rebuilds the world's navigation mesh at start, clearing it first so that earlier colliders don't
 * remain in it.
 */
#include "client/tools/tuning/TestGround.hpp"

#include "engine/nav/NavMesh.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

void TestGround::onStart() {
  constexpr NavMeshSettings AsOnMaps{.cellSize = 1, .agentRadius = 2};
  NavMesh& mesh = world().service<NavMesh>();
  mesh.clear();
  mesh.addColliders(object());
  mesh.build(AsOnMaps);
}

}  // namespace talvora
