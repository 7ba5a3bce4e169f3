#pragma once

#include "engine/nav/NavAgent.hpp"

// Leads an agent to a destination, for carts and piggies. The agent is only enabled while it has a destination.
namespace talvora::PathFollower {

enum class Progress {
  UnderWay,
  Arrived,
  Lost,  // no path leads there any more
};

void Start(NavAgent& agent, Vec3 destination);
void Halt(NavAgent& agent);

// Call each frame while the agent moves. Plans a new path if the current path is stale or incomplete. An agent that
// others hold up stops avoiding them, and passes through.
Progress Follow(NavAgent& agent, Vec3 destination);
bool IsHeldUp(const NavAgent& agent);

}  // namespace talvora::PathFollower
