/*
 * Drives one NavAgent to one destination: Start enables it, Follow is polled to repair the path
 * and report progress, and Halt drops the path and disables it.
 */
#include "client/carts/PathFollower.hpp"

#include "engine/scene/World.hpp"

namespace talvora::PathFollower {

void Start(NavAgent& agent, Vec3 destination) {
  agent.setEnabled(true);
  // If the agent can't go there, drop its previous path, or it could report that it has arrived.
  if (!agent.setDestination(destination)) agent.resetPath();
}

void Halt(NavAgent& agent) {
  agent.stop();
  agent.resetPath();
  agent.setEnabled(false);
}

bool IsStuck(const NavAgent& agent) { return agent.stuckTime() > 0.25f; }

Progress Follow(NavAgent& agent, Vec3 destination) {
  if (agent.isPathPending()) return Progress::UnderWay;
  if (IsStuck(agent)) agent.avoidsOthers = false;
  const bool isAtEnd = agent.remainingDistance() <= agent.stoppingDistance;
  if (isAtEnd && agent.pathStatus() == NavPathStatus::Complete) return Progress::Arrived;
  // Goes on to a new search if the path is stale, or if the agent reached the end of an incomplete
  // one.
  if (!isAtEnd && !agent.isPathStale()) return Progress::UnderWay;

  NavPath path;
  if (!agent.world().service<NavMesh>().findPath(agent.object().position(), destination, agent.areaMask, path))
    return Progress::Lost;
  // Such a path ends where the agent already stands, so following it would repeat this search
  // without progress.
  const bool leadsNowhere = path.status == NavPathStatus::Partial && path.length() <= agent.stoppingDistance;
  if (leadsNowhere || !agent.setPath(path)) return Progress::Lost;
  agent.resume();
  return Progress::UnderWay;
}

}  // namespace talvora::PathFollower
