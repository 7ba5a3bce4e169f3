/*
 * Runs one navigation step for a world's enabled agents and obstacles. Obstacles update the mesh
 * first, then waiting agents get their paths, and then all agents move and are pushed apart. Only
 * at the end are the results passed on to the agents' objects.
 */
#include "engine/nav/Navigation.hpp"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/nav/NavAgent.hpp"
#include "engine/nav/NavObstacle.hpp"
#include "engine/scene/World.hpp"

namespace talvora {
namespace {

constexpr int PathsPerStep = 24;  // further requests wait for the next frame

}  // namespace

void Navigation::step(float seconds) {
  NavMesh& mesh = world_.service<NavMesh>();
  for (NavObstacle* obstacle : obstacles_.all()) obstacle->step(mesh, seconds);
  // Agents learn of changed areas before findPaths(), so that paths found in this step already use
  // the new mesh.
  if (const std::vector<Rect> changed = mesh.applyCarvings(); !changed.empty()) {
    for (NavAgent* agent : agents_.all()) agent->onMeshChanged(changed);
  }
  for (NavAgent* agent : agents_.all()) agent->followObject();
  findPaths();
  for (NavAgent* agent : agents_.all()) agent->step(seconds);
  separateAgents();
  for (NavAgent* agent : agents_.all()) {
    agent->measureProgress(seconds);
    agent->moveObject();
  }
}

void Navigation::findPaths() {
  for (int found = 0; found < PathsPerStep && !waiting_.empty();) {
    const Ref<NavAgent> agent = waiting_.front();
    waiting_.pop_front();
    // Drops requests whose agent is gone or no longer waits. They don't count towards the limit.
    if (!agent || !agent->isPathPending()) continue;
    agent->findPath();
    ++found;
  }
}

// Separates agents that overlap. Only pushes moving agents. If both are moving, pushes the one with the higher
// avoidancePriority, or both if their priorities are equal.
void Navigation::separateAgents() {
  struct Disc {
    Vec3 centre;
    float radius;
    int priority;
    NavAgent* agent;  // null for obstacles
  };
  static thread_local std::vector<Disc> discs;  // reused to avoid allocations
  discs.clear();
  for (NavAgent* agent : agents_.all()) {
    if (agent->avoidsOthers && agent->isOnNavMesh()) {
      // A priority of -1 marks a disc that can't be pushed.
      const bool moves = agent->updatePosition && agent->velocity() != Vec3(0);
      discs.push_back({agent->nextPosition(), agent->radius, moves ? agent->avoidancePriority : -1, agent});
    }
  }
  for (const NavObstacle* obstacle : obstacles_.all()) {
    if (!obstacle->carving)
      discs.push_back(
          {obstacle->object().toWorld(obstacle->centre), (obstacle->size.x + obstacle->size.z) / 4, -1, nullptr});
  }
  // Sorted by their left edges, so the inner loop can stop at the first disc that starts beyond
  // the right edge of `a`: later ones start no further left.
  std::sort(discs.begin(), discs.end(),
            [](const Disc& a, const Disc& b) { return a.centre.x - a.radius < b.centre.x - b.radius; });

  for (std::size_t i = 0; i < discs.size(); ++i) {
    const Disc& a = discs[i];
    for (std::size_t k = i + 1; k < discs.size() && discs[k].centre.x - discs[k].radius < a.centre.x + a.radius; ++k) {
      const Disc& b = discs[k];
      if (a.priority < 0 && b.priority < 0) continue;
      Vec3 between = b.centre - a.centre;
      if (std::abs(between.y) > 2) continue;
      between.y = 0;
      const float distance = glm::length(between), depth = a.radius + b.radius - distance;
      if (depth <= 0) continue;
      // Agents in the same place have no direction between them, so a fixed one separates them.
      const Vec3 away = distance > 1e-4f ? between / distance : Right;
      // With equal priorities, an overlap of 0.4 moves each by 0.2; with 50 against 20, the first
      // moves by 0.4. The side with the higher or equal priority is at least 0 here, so `agent` is
      // never null when used.
      if (a.priority >= b.priority) a.agent->pushAside(-away, a.priority == b.priority ? depth / 2 : depth);
      if (b.priority >= a.priority) b.agent->pushAside(away, a.priority == b.priority ? depth / 2 : depth);
    }
  }
}

void stepNavigation(World& world, float seconds) { world.service<Navigation>().step(seconds); }

}  // namespace talvora
