#pragma once

#include "engine/nav/NavAgent.hpp"

// Moves carts and piggies to a destination. Their NavAgent is only enabled while it has a destination.
namespace talvora::PathFollower {

enum class Progress {
  UnderWay,
  Arrived,
  Lost,  // the destination can no longer be reached
};

void Start(NavAgent& agent, Vec3 destination);
void Halt(NavAgent& agent);

// Call each frame while the agent moves. Finds a new path if the current one is outdated or incomplete. If other agents
// block the way, the agent passes through them.
Progress Follow(NavAgent& agent, Vec3 destination);
bool IsStuck(const NavAgent& agent);

}  // namespace talvora::PathFollower
