/*
 * Moves an agent along a path on the mesh and keeps its object in step. setDestination() queues a
 * request, findPath() later computes the corners, and usePath() installs them for step(). There
 * the agent brakes, walks a target along the corners and lets the mesh slide point_ towards it.
 * point_ is the agent's own position: followObject() takes over movements that other code made to
 * the object, and moveObject() writes point_ back. A changed mesh or too little movement sets
 * stale_, which makes step() request a new path.
 */
#include "engine/nav/NavAgent.hpp"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <limits>

#include "engine/nav/Navigation.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

void NavAgent::Describe(TypeInfo<NavAgent>& type) {
  type.field("speed", &NavAgent::speed).field("acceleration", &NavAgent::acceleration);
  type.field("angularSpeed", &NavAgent::angularSpeed).field("stoppingDistance", &NavAgent::stoppingDistance);
  type.field("radius", &NavAgent::radius).field("height", &NavAgent::height).field("areaMask", &NavAgent::areaMask);
  type.field("avoidancePriority", &NavAgent::avoidancePriority).field("avoidsOthers", &NavAgent::avoidsOthers);
  type.field("updatePosition", &NavAgent::updatePosition).field("updateRotation", &NavAgent::updateRotation);
}

void NavAgent::onEnabled() {
  mesh_ = &world().service<NavMesh>();
  world().service<Navigation>().agents_.add(*this);
  // If the object was inactive, start without a path. If only the agent was disabled, continue on its path.
  if (std::exchange(deactivations_, object().deactivationCount()) != object().deactivationCount()) {
    resetPath();
    stopped_ = false;
  }
  synced_ = object().position();
  snapToMesh(synced_);
  if (hasPath()) requestPath();
}

void NavAgent::onDisabled() {
  world().service<Navigation>().agents_.remove(*this);
  velocity_ = Vec3(0);
}

void NavAgent::snapToMesh(Vec3 position) {
  constexpr float Reach = 5;  // searches this far, because an obstacle may have cut a hole around the agent
  std::optional<NavPoint> found = mesh_->locate(position, areaMask);
  if (!found) {
    if (const auto beside = mesh_->findNearest(position, Reach, areaMask)) found = mesh_->locate(*beside, areaMask);
  }
  // Off the mesh, the agent keeps the position with polygon 0, for which isOnNavMesh() returns
  // false.
  point_ = found ? *found : NavPoint{position, 0};
}

bool NavAgent::setDestination(Vec3 destination) {
  if (!isActiveAndEnabled() || !isOnNavMesh()) return false;
  destination_ = destination;
  stopped_ = false;
  shortestWay_ = std::numeric_limits<float>::max();
  heldUpFor_ = 0;
  requestPath();
  return true;
}

void NavAgent::requestPath() {
  if (!std::exchange(pending_, true)) world().service<Navigation>().waiting_.push_back(this);
}

// setPath() and resetPath() withdraw a request by clearing pending_, but leave its entry in
// waiting_. The check makes such an entry do nothing. If the search fails, its empty result
// replaces the old path.
void NavAgent::findPath() {
  if (!std::exchange(pending_, false)) return;
  NavPath found;
  mesh_->findPath(point_.position, destination_, areaMask, found);
  usePath(std::move(found));
}

bool NavAgent::setPath(const NavPath& path) {
  if (path.status == NavPathStatus::Invalid || path.corners.empty()) return false;
  pending_ = false;
  destination_ = path.corners.back();
  usePath(path);
  return true;
}

void NavAgent::resetPath() {
  pending_ = false;
  usePath({});
}

void NavAgent::usePath(NavPath path) {
  path_ = std::move(path);
  stale_ = false;
  // The first corner is where the path starts, so the agent heads for the second. With fewer than
  // two corners, the index equals the size and hasPath() is false.
  nextCorner_ = path_.corners.size() > 1 ? 1 : path_.corners.size();
  lengthFromCorner_.assign(path_.corners.size(), 0);
  // Adds up from the end, so that remainingDistance() needs no loop. Corners at 0, 3 and 7 units
  // along a line give 7, 4 and 0.
  for (std::size_t i = path_.corners.size(); i-- > 1;) {
    lengthFromCorner_[i - 1] = lengthFromCorner_[i] + glm::distance(path_.corners[i - 1], path_.corners[i]);
  }
}

float NavAgent::remainingDistance() const {
  if (!hasPath()) return 0;
  return glm::distance(point_.position, path_.corners[nextCorner_]) + lengthFromCorner_[nextCorner_];
}

bool NavAgent::warp(Vec3 position) {
  mesh_ = &world().service<NavMesh>();
  resetPath();
  velocity_ = Vec3(0);
  snapToMesh(position);
  object().setPosition(point_.position);
  return isOnNavMesh();
}

void NavAgent::followObject() {
  if (updatePosition && object().position() != synced_) snapToMesh(object().position());
}

void NavAgent::setNextPosition(Vec3 position) {
  if (mesh_) snapToMesh(position);
}

void NavAgent::onMeshChanged(const std::vector<Rect>& areas) {
  // Compares the bounding box of a stretch with the areas, whose y is the world's z. A diagonal
  // stretch can match an area that it only passes by, which merely causes another search.
  const auto touched = [&](Vec3 from, Vec3 to) {
    return std::any_of(areas.begin(), areas.end(), [&](const Rect& area) {
      return std::min(from.x, to.x) <= area.max().x && std::max(from.x, to.x) >= area.min.x &&
             std::min(from.z, to.z) <= area.max().y && std::max(from.z, to.z) >= area.min.y;
    });
  };
  if (touched(point_.position, point_.position)) snapToMesh(point_.position);
  Vec3 from = point_.position;
  for (std::size_t i = nextCorner_; i < path_.corners.size() && !stale_; ++i) {
    stale_ = touched(from, path_.corners[i]);
    from = path_.corners[i];
  }
}

void NavAgent::step(float seconds) {
  if (seconds <= 0) return;
  // Counted before the early returns, because pushAside() needs these times for standing agents
  // too.
  sinceTouch_ += seconds;
  passingTime_ += seconds;
  if (stale_) requestPath();
  const float remaining = remainingDistance() - stoppingDistance;
  if (stopped_ || !isOnNavMesh() || !hasPath() || remaining <= 0) {
    velocity_ = Vec3(0);
    return;
  }
  // Brakes in time to stop at the destination.
  const float fastest = std::min(speed, std::sqrt(2 * acceleration * remaining));
  // With an acceleration of 8 and 0.25 units left, the limit is sqrt(2 * 8 * 0.25) = 2 units per
  // second.
  const float now = std::min(glm::length(velocity_) + acceleration * seconds, fastest);
  constexpr float Beyond = 1e-3f;  // or rounding errors could stop the agent just before the destination
  const float wanted = std::min(now * seconds, remaining + Beyond);

  Vec3 target = point_.position;
  for (float way = wanted; way > 0 && hasPath();) {
    const Vec3 corner = path_.corners[nextCorner_];
    const float distance = glm::distance(target, corner);
    if (distance > way) {
      target += (corner - target) * (way / distance);
      break;
    }
    way -= distance;
    target = corner;
    ++nextCorner_;
  }
  const Vec3 before = point_.position;
  point_ = mesh_->slide(point_, target, areaMask);
  const Vec3 moved = point_.position - before;
  velocity_ = glm::length(moved) > 0 ? glm::normalize(moved) * now : Vec3(0);
  // If the agent has hardly moved, it was probably pushed behind a corner and needs a new path.
  if (glm::length(moved) < wanted * 0.2f) stale_ = true;
  if (updateRotation) turnTowards(moved, seconds);
}

// Pushes the agent away from another one and to one side, so that agents that meet head-on can pass each other. Changes
// the side if the agent makes no progress.
void NavAgent::pushAside(Vec3 away, float depth) {
  constexpr float ForgetsAfter = 0.5f, Patience = 0.4f;  // seconds since the last touch, and for each attempt to pass
  constexpr float SlowestProgress = 1;                   // units per second; slower agents change the side
  // Opposite directions give opposite sides: (1, 0, 0) gives (0, 0, -1), and (-1, 0, 0) gives (0,
  // 0, 1). Two agents with the same passingSide_ thus step apart.
  const Vec3 side(away.z, 0, -away.x);
  const bool isNew = sinceTouch_ > ForgetsAfter;
  if (isNew || passingTime_ > Patience) {
    // A new contact picks the side towards which the agent already moves. Later, 0.3 units in 0.5
    // seconds are less than the required 0.5, so the side flips.
    if (isNew)
      passingSide_ = glm::dot(side, velocity_) < 0 ? -1.0f : 1.0f;
    else if (glm::distance(point_.position, passingFrom_) < SlowestProgress * passingTime_)
      passingSide_ = -passingSide_;
    passingTime_ = 0;
    passingFrom_ = point_.position;
  }
  sinceTouch_ = 0;
  point_ = mesh_->slide(point_, point_.position + (away + side * passingSide_) * depth, areaMask);
}

void NavAgent::measureProgress(float seconds) {
  constexpr float Step = 0.5f;
  if (pending_ || !hasPath()) return;
  const float way = remainingDistance();
  heldUpFor_ += seconds;
  // Only a gain of at least half a unit counts. If the shortest way was 10, a way of 9.6 changes
  // nothing, while 9.5 resets the time.
  if (way > shortestWay_ - Step) return;
  shortestWay_ = way;
  heldUpFor_ = 0;
}

void NavAgent::moveObject() {
  if (!updatePosition || !isOnNavMesh()) return;
  if (synced_ != point_.position) object().setPosition(point_.position);
  // Reads the position back, because followObject() compares it exactly and would take a rounding
  // difference for a movement by other code.
  synced_ = object().position();
}

void NavAgent::turnTowards(Vec3 direction, float seconds) {
  direction.y = 0;
  if (glm::length(direction) < 1e-5f) return;
  const float from = yawOf(object().forward()), to = yawOf(direction);
  // The remainder takes the shorter way round: from 350 to 10 degrees it is 20, not -340.
  const float difference = std::remainder(to - from, 360.0f), most = std::max(angularSpeed, 0.0f) * seconds;
  if (std::abs(difference) < 0.1f) return;
  object().setRotation(fromEuler({0, from + std::clamp(difference, -most, most), 0}));
}

REGISTER_COMPONENT(NavAgent);

}  // namespace talvora
