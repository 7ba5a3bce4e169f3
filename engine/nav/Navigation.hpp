#pragma once

#include <deque>

#include "engine/scene/Enabled.hpp"

namespace talvora {

class NavAgent;
class NavObstacle;
class World;

// The agents and obstacles of a world.
class Navigation {
 public:
  explicit Navigation(World& world) : world_(world) {}
  void step(float seconds);

 private:
  friend class NavAgent;
  friend class NavObstacle;

  void findPaths();
  void keepApart();

  World& world_;
  Enabled<NavAgent> agents_;
  Enabled<NavObstacle> obstacles_;
  std::deque<Ref<NavAgent>> waiting_;  // for a path
};

// Carves, finds the paths asked for and moves all agents; a part of the frame.
void stepNavigation(World& world, float seconds);

}  // namespace talvora
