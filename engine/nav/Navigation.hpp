#pragma once

#include <deque>

#include "engine/scene/Enabled.hpp"

namespace talvora {

class NavAgent;
class NavObstacle;
class World;

// Updates all agents and obstacles of a world.
class Navigation {
 public:
  explicit Navigation(World& world) : world_(world) {}
  void step(float seconds);

 private:
  friend class NavAgent;
  friend class NavObstacle;

  void findPaths();
  void separateAgents();

  World& world_;
  Enabled<NavAgent> agents_;
  Enabled<NavObstacle> obstacles_;
  std::deque<Ref<NavAgent>> waiting_;  // agents that have requested a path
};

// Updates the mesh, finds requested paths and moves the agents. Called once per frame.
void stepNavigation(World& world, float seconds);

}  // namespace talvora
