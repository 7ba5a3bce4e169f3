/*
 * Registers the layer and navigation area names while a constant is initialised, so nothing has to
 * call it.
 */
#include "client/foundation/GameLayers.hpp"

#include "engine/nav/NavMesh.hpp"
#include "engine/scene/World.hpp"

namespace talvora {
namespace {

[[maybe_unused]] const bool LayersAreNamed = [] {
  int layer = GameLayers::FirstScreen;
  // The seven names take layers 8 to 14, below Terrain at 16.
  for (const char* name : GameLayers::Screens) Layers::define(layer++, name);
  Layers::define(GameLayers::Terrain, "Terrain");
  Layers::define(GameLayers::Fx, "Fx");
  NavAreas::define(GameAreas::Field, "Field");
  NavAreas::define(GameAreas::Road, "Road");
  return true;
}();

}  // namespace
}  // namespace talvora
