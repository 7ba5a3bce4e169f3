#pragma once

#include "engine/nav/NavAgent.hpp"

// Leads an agent to a place, for carts and piggies alike. The agent is switched on only while it has somewhere to go.
namespace talvora::PathFollower {

enum class Progress {
  UnderWay,
  Arrived,
  Lost,  // no path leads there any more
};

void Start(NavAgent& agent, Vec3 destination);
void Halt(NavAgent& agent);

// Once a frame while it goes. A path that has gone stale or ends short is planned anew. Caught between those who stand
// about, it goes right through them, and minds nobody for the rest of its way.
Progress Follow(NavAgent& agent, Vec3 destination);
bool IsHeldUp(const NavAgent& agent);

}  // namespace talvora::PathFollower
