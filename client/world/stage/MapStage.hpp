#pragma once

#include <optional>

#include "client/foundation/GameLayers.hpp"
#include "client/foundation/Singleton.hpp"
#include "client/ui/scenes/IWorldMap.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/physics/Physics.hpp"

namespace talvora {

using MapMode = IWorldMap::Mode;

// What all that stands on a map knows of it. The map's manager writes it.
struct MapStage : Singleton<MapStage> {
  MapMode Mode = MapMode::Normal;
  float Size = 0;  // the length of an edge: the map reaches from 0 to this in x and z
};

// The area masks of the map's navigation mesh.
namespace MapAreas {

inline constexpr int Field = 1 << GameAreas::Field;
inline constexpr int Road = 1 << GameAreas::Road;
inline constexpr int Ground = Field | Road;

}  // namespace MapAreas

// Builds the navigation mesh anew from the mesh colliders named "Grass" and "Road" below `map`. Lake beds and rocks are
// no part of it.
void BuildMapNavigation(const Object& map);

// The first thing that a ray meets on its way down from high above the point.
std::optional<RayHit> CastDownAt(Vec3 point);

// The point so many units nearer to the map's camera, at its own height: where an overlay stands free of its object.
Vec3 TowardsCamera(Vec3 point, float units);

}  // namespace talvora
