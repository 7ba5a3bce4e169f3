#pragma once

#include <map>
#include <optional>
#include <vector>

#include "engine/base/Math.hpp"

namespace talvora {

class NavMesh;
class Warp;

// One search for the cheapest way to a target, straight there or through a chain of warps. A jump is free, and a leg
// costs the sum of the squares of its path's stretches. It goes by the mesh as it is now, so a cloud that has lifted
// opens its ways at once.
class RouteSearch {
 public:
  RouteSearch(const NavMesh& mesh, int areaMask, std::vector<Warp*> warps, Vec3 target);

  // The places of the warps to enter, then the target. Empty where no way leads there.
  std::vector<Vec3> From(Vec3 start);

 private:
  struct Leg {
    const Warp* entry;
    float cost;
  };
  // What lies ahead of a cart that comes out of a warp: the target, or else further warps.
  struct Onward {
    std::optional<float> toTarget;
    std::vector<Leg> ConnectedWarpList;
  };

  std::optional<float> CostOfLeg(Vec3 from, Vec3 to) const;  // none unless a complete path joins them
  std::vector<Leg> LegsToWarps(Vec3 from, const Warp* except) const;
  const Onward& OnwardFrom(const Warp& exit);
  void FindReachableWarp(const std::vector<Leg>& legs, float costSoFar);
  void Offer(float cost);

  const NavMesh& mesh_;
  int areaMask_;
  std::vector<Warp*> warps_;
  Vec3 target_;

  std::map<const Warp*, Onward> onward_;
  std::vector<const Warp*> chain_;  // the warps entered so far
  std::vector<const Warp*> cheapest_;
  std::optional<float> leastCost_;
};

}  // namespace talvora
