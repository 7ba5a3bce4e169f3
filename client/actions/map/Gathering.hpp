// Sending piggies of the current cart to a map's resources, and collecting what they gather.
#pragma once

#include <functional>
#include <optional>
#include <span>
#include <vector>

#include "client/masterdata/Rewards.hpp"
#include "client/state/Reply.hpp"
#include "client/state/map/ResourceState.hpp"
#include "client/state/rules/checks/Map.hpp"
#include "engine/base/Math.hpp"

namespace talvora {
struct QueryMapResourceDataResponse;
}

namespace talvora::Actions {

using Resource = ResourceState::MapObjectResource;

// Fetches the state of the map's resources and monster groups. Updates the resources' records with the work in progress
// and the rare finds. The server counts each request as a visit.
Reply<QueryMapResourceDataResponse> FetchMapObjects(std::int32_t mapId, bool sendImmediately = true);

inline Verdict CanSendPiggy(const Resource& resource) { return CanSendPiggy(resource.GetUniqueId()); }
Verdict SendPiggy(Resource& resource);

// The resources to which piggies are sent, or from which they are recalled.
struct Dispatch : Verdict {
  std::vector<Resource*> Resources;
};
// Finds the resources to which SendAllPiggies would send piggies.
Dispatch CanSendAllPiggies(std::span<Resource* const> resources);
// Sends one piggy to each ready resource, in the given order, until the cart has no suitable piggies left. Skips farms:
// use SendPiggy for them.
Dispatch SendAllPiggies(std::span<Resource* const> resources);

// The unique ids of the resources at which the server has hidden new rare finds.
using NewFinds = std::vector<std::int64_t>;

// What CollectYield has loaded into the cart if the resource had a rare find.
struct RareYield {
  Rewards Goods;
  NewFinds Next;
};
inline Verdict CanCollectYield(const Resource& resource) { return CanCollectYield(resource.GetUniqueId()); }
// Brings the piggy back to the cart, and lets the resource grow again. The yield flies to the cart from `from`, a
// position on the map.
//
// If there was a rare find, only the experience flies, from `fromScreen`. The reply contains the other rewards, and the
// caller must show them.
Reply<std::optional<RareYield>> CollectYield(Resource& resource, Vec3 from = {}, Vec3 fromScreen = {});

// True if the piggy that works at the resource will bring back a rare find.
bool HasRareFind(const Resource& resource);

// Returned by Whistle: the resources whose piggies have returned to the cart, and what they have brought.
struct Recall : Verdict {
  std::vector<std::int64_t> Resources;  // unique ids
  Rewards Goods;
  Reply<NewFinds> Next = Reply<NewFinds>::of({0});  // empty if there was no rare find
};
// Finds the piggies on this map that have finished and fit into the cart with their yield. If none does and the cart is
// empty, finds one that leaves a part of its yield behind. Refuses with CartRoom if none fits, and with WrongState if
// none has finished. Also refuses if the player can't pay for the whistle.
Dispatch CanWhistle();
// Pays for the whistle, and recalls the piggies that CanWhistle has found. `screenPointOf` returns the position on the
// screen from which a resource's experience flies to its counter.
Recall Whistle(const std::function<Vec3(const Resource&)>& screenPointOf = {});

}  // namespace talvora::Actions
