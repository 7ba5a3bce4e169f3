#pragma once

#include <optional>

#include "client/foundation/GameLayers.hpp"
#include "client/foundation/Singleton.hpp"
#include "client/ui/scenes/IWorldMap.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/physics/Physics.hpp"

namespace talvora {

using MapMode = IWorldMap::Mode;

// The current map's mode and size. Only MapManager changes them.
struct MapStage : Singleton<MapStage> {
  MapMode Mode = MapMode::Normal;
  float Size = 0;  // length of each side; the map extends from 0 to Size in x and z
};

// Area masks of the map's navigation mesh.
namespace MapAreas {

inline constexpr int Field = 1 << GameAreas::Field;
inline constexpr int Road = 1 << GameAreas::Road;
inline constexpr int Ground = Field | Road;

}  // namespace MapAreas

// Builds the navigation mesh from the colliders named "Grass" and "Road" below `map`. Ignores all other colliders, such
// as lake beds and rocks.
void BuildMapNavigation(const Object& map);

// Casts a ray straight down through `point`, starting high above it. Returns the first hit.
std::optional<RayHit> RaycastDown(Vec3 point);

// Moves a point horizontally towards the camera, for example to keep an icon from being hidden by its object.
Vec3 MoveTowardsCamera(Vec3 point, float units);

}  // namespace talvora
