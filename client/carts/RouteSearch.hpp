#pragma once

#include <map>
#include <optional>
#include <vector>

#include "engine/base/Math.hpp"

namespace talvora {

class NavMesh;
class Warp;

// Finds the cheapest route to a target, which may lead through several warps. Warps cost nothing. Driving costs the sum
// of the squared lengths of the path's segments.
class RouteSearch {
 public:
  RouteSearch(const NavMesh& mesh, int areaMask, std::vector<Warp*> warps, Vec3 target);

  // Returns the positions of the warps to enter, followed by the target. Empty if there is no route.
  std::vector<Vec3> FindRoute(Vec3 start);

 private:
  struct Leg {
    const Warp* entry;
    float cost;
  };
  // How a route can continue after a warp: directly to the target or, if that is impossible, to other warps.
  struct Continuation {
    std::optional<float> toTarget;
    std::vector<Leg> ConnectedWarpList;
  };

  std::optional<float> CostOfLeg(Vec3 from, Vec3 to) const;  // empty if no complete path connects them
  std::vector<Leg> FindLegsToWarps(Vec3 from, const Warp* except) const;
  const Continuation& GetContinuation(const Warp& exit);
  void FindReachableWarp(const std::vector<Leg>& legs, float costSoFar);
  void UpdateCheapestRoute(float cost);

  const NavMesh& mesh_;
  int areaMask_;
  std::vector<Warp*> warps_;
  Vec3 target_;

  std::map<const Warp*, Continuation> continuations_;
  std::vector<const Warp*> chain_;  // the warps entered so far
  std::vector<const Warp*> cheapest_;
  std::optional<float> minCost_;
};

}  // namespace talvora
