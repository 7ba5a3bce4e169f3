/*
 * Finds the cheapest way to a fixed target, directly or through pairs of warps. FindRoute first
 * prices the direct way, then explores chains of warps depth first and drops each chain that
 * already costs as much as the best route. The current chain and the best one are shared between
 * the recursive calls.
 */
#include "client/carts/RouteSearch.hpp"

#include <algorithm>
#include <glm/geometric.hpp>

#include "client/carts/Warp.hpp"
#include "engine/nav/NavMesh.hpp"

namespace talvora {

RouteSearch::RouteSearch(const NavMesh& mesh, int areaMask, std::vector<Warp*> warps, Vec3 target)
    : mesh_(mesh), areaMask_(areaMask), warps_(std::move(warps)), target_(target) {}

std::vector<Vec3> RouteSearch::FindRoute(Vec3 start) {
  cheapest_.clear();
  // Done first, so that its cost limits the search through warps. If there is no direct way, the
  // first complete chain sets the limit.
  minCost_ = CostOfLeg(start, target_);
  FindReachableWarp(FindLegsToWarps(start, nullptr), 0);
  if (!minCost_) return {};

  std::vector<Vec3> route;
  for (const Warp* entry : cheapest_) route.push_back(entry->object().position());
  route.push_back(target_);
  return route;
}

std::optional<float> RouteSearch::CostOfLeg(Vec3 from, Vec3 to) const {
  NavPath path;
  if (!mesh_.findPath(from, to, areaMask_, path) || path.status != NavPathStatus::Complete) return std::nullopt;
  float cost = 0;
  for (std::size_t i = 1; i < path.corners.size(); ++i) {
    const Vec3 stretch = path.corners[i] - path.corners[i - 1];
    // Sums squared lengths: stretches of 3 and 4 cost 25. Compare costs only with each other, not
    // with distances.
    cost += glm::dot(stretch, stretch);
  }
  return cost;
}

std::vector<RouteSearch::Leg> RouteSearch::FindLegsToWarps(Vec3 from, const Warp* except) const {
  std::vector<Leg> legs;
  for (const Warp* warp : warps_) {
    if (warp == except || !warp->PairWarp()) continue;
    if (const auto cost = CostOfLeg(from, warp->object().position())) legs.push_back({warp, *cost});
  }
  return legs;
}

// Cached, because finding paths is slow and many routes lead through the same warp.
const RouteSearch::Continuation& RouteSearch::GetContinuation(const Warp& exit) {
  // FindReachableWarp holds this reference while deeper calls add entries, so continuations_ needs
  // a container whose references survive insertion.
  const auto [known, isNew] = continuations_.try_emplace(&exit);
  Continuation& onward = known->second;
  if (!isNew) return onward;
  onward.toTarget = CostOfLeg(exit.object().position(), target_);
  if (!onward.toTarget) onward.ConnectedWarpList = FindLegsToWarps(exit.object().position(), &exit);
  return onward;
}

void RouteSearch::FindReachableWarp(const std::vector<Leg>& legs, float costSoFar) {
  // Treats both ends of a pair as used. This prevents loops and ends the recursion.
  const auto isUsed = [&](const Warp* warp) {
    return std::ranges::any_of(chain_, [&](const Warp* entry) { return warp == entry || warp == entry->PairWarp(); });
  };
  for (const Leg& leg : legs) {
    const Warp* exit = leg.entry->PairWarp();
    const float cost = costSoFar + leg.cost;
    // An equal cost is dropped too, so the route found first wins a tie.
    if ((minCost_ && cost >= *minCost_) || isUsed(leg.entry) || isUsed(exit)) continue;
    chain_.push_back(leg.entry);
    if (const Continuation& onward = GetContinuation(*exit); onward.toTarget)
      UpdateCheapestRoute(cost + *onward.toTarget);
    else
      FindReachableWarp(onward.ConnectedWarpList, cost);
    chain_.pop_back();
  }
}

void RouteSearch::UpdateCheapestRoute(float cost) {
  if (minCost_ && cost >= *minCost_) return;
  minCost_ = cost;
  cheapest_ = chain_;
}

}  // namespace talvora
