/*
 * Keeps at most one hole in the navigation mesh in line with the obstacle's placement and size.
 * Each step compares the obstacle with its last known values, and the time since the last change
 * decides whether a hole may exist. Cutting and removing only register the change with the mesh,
 * which rebuilds its tiles in applyCarvings().
 */
#include "engine/nav/NavObstacle.hpp"

#include <glm/geometric.hpp>

#include "engine/nav/Navigation.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

void NavObstacle::Describe(TypeInfo<NavObstacle>& type) {
  type.field("shape", &NavObstacle::shape).field("centre", &NavObstacle::centre).field("size", &NavObstacle::size);
  type.field("carving", &NavObstacle::carving).field("carvingMoveThreshold", &NavObstacle::carvingMoveThreshold);
  type.field("carveOnlyStationary", &NavObstacle::carveOnlyStationary);
  type.field("carvingTimeToStationary", &NavObstacle::carvingTimeToStationary);
}

void NavObstacle::onEnabled() {
  world().service<Navigation>().obstacles_.add(*this);
  // Records the current values, so that the first step doesn't count as a movement. The full rest
  // time lets a stationary obstacle cut its hole in that step.
  detectChange();
  restTime_ = carvingTimeToStationary;
}

void NavObstacle::onDisabled() {
  world().service<Navigation>().obstacles_.remove(*this);
  removeHole(world().service<NavMesh>());
}

void NavObstacle::removeHole(NavMesh& mesh) {
  // Empties hole_ along with the removal, so that a repeated call does nothing.
  if (hole_) mesh.removeCarving(*std::exchange(hole_, {}));
}

NavCarving NavObstacle::currentCarving() const {
  NavCarving wanted{object().worldMatrix(), size, shape == NavObstacleShape::Capsule};
  wanted.placement[3] = Vec4(object().toWorld(centre), 1);
  if (wanted.isRound) wanted.size.z = size.x;
  return wanted;
}

bool NavObstacle::detectChange() {
  object().worldMatrix();  // must be read, or placementVersion() won't change when the object next moves
  const std::uint32_t placement = object().placementVersion();
  if (placement == placement_ && centre == knownCentre_ && size == knownSize_) return false;
  placement_ = placement;
  knownCentre_ = centre;
  knownSize_ = size;
  return true;
}

void NavObstacle::step(NavMesh& mesh, float seconds) {
  if (!carving) return removeHole(mesh);
  const bool moved = detectChange();
  restTime_ = moved ? 0 : restTime_ + seconds;
  if (carveOnlyStationary && restTime_ < carvingTimeToStationary) return removeHole(mesh);
  if (hole_ && !moved) return;

  const NavCarving wanted = currentCarving();
  // Compare a corner, because it also moves if the hole is rotated or resized.
  const auto corner = [](const NavCarving& carving) {
    return Vec3(carving.placement * Vec4(carving.size * 0.5f, 1));
  };
  // carved_ is the hole last cut, not the last placement, so slow movement adds up: with a
  // threshold of 0.1, steps of 0.04 cut a new hole on the third.
  if (hole_ && glm::distance(corner(wanted), corner(carved_)) <= carvingMoveThreshold) return;
  removeHole(mesh);
  carved_ = wanted;
  hole_ = mesh.carve(wanted);
}

REGISTER_COMPONENT(NavObstacle);

}  // namespace talvora
