#pragma once

#include "client/state/rules/PlayerView.hpp"
#include "peers/player/ActingPlayer.hpp"

namespace talvora {

// The state of the resources on the maps for one player. A resource can hide a rare find: an extra reward for the next
// piggy that is sent there.
class Gathering {
 public:
  enum class Status : std::int32_t { Ready = 0, Collect = 1, Complete = 2, Regen = 3 };

  explicit Gathering(ActingPlayer& player) : player_(player) {}

  // Returns the state of the work at the resource and, once it is finished, the yield.
  GatherWork GetGatherWork(std::int64_t resourceId, std::int64_t time) const;

  // Returns the resources of a map that have been used or hide a rare find. If the map has fewer rare finds than it
  // should, first hides new ones.
  std::vector<Proto_MapResourceInfo> GetResourcesOnMap(std::int32_t mapId);
  // Returns the resources, on all maps, that are growing back or where piggies are working.
  std::vector<Proto_MapResourceInfo> BusyResources();

  // Sends a piggy from the player's cart to a resource. Check CanSendPiggy first.
  void Start(std::int64_t resourceId, std::int64_t time);
  // Loads the yield and the piggy into the cart. Check CanCollectYield first. If the yield included a rare find, hides
  // a new one on the map, and returns the resource where it is hidden.
  std::optional<Proto_MapResourceInfo> Collect(std::int64_t resourceId, std::int64_t time);

  // Hides a rare find at the resource. The first piggy that starts working there at the time `from` or later finds it.
  void Hide(std::int64_t resourceId, const Rewards::Reward& find, std::int64_t from);

 private:
  struct Resource;
  std::optional<Resource> Find(std::int64_t resourceId) const;
  Proto_MapResourceInfo& InfoOf(std::int64_t resourceId, std::int64_t time);
  std::optional<Proto_MapResourceInfo> PlaceRareFind(std::int32_t mapId, std::int64_t from);

  ActingPlayer& player_;
};

}  // namespace talvora
