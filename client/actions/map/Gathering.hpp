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
// Sends one piggy to each ready resource, in the given order, as long as the cart has suitable piggies. Leaves out
// farms, which need SendPiggy. Fails with Piggy if the cart has no suitable piggy, with WrongState if no resource is
// ready, and with CanPay's reason if the player can't pay.
Dispatch CanSendAllPiggies(std::span<Resource* const> resources);
Dispatch SendAllPiggies(std::span<Resource* const> resources);

// The unique ids of the resources at which the server has hidden new rare finds.
using NewFinds = std::vector<std::int64_t>;

// What CollectYield has loaded into the cart if the resource had a rare find.
struct RareYield {
  Rewards Goods;
  NewFinds Next;
};
// Returns the piggy to the cart, and lets the resource grow again. Usually, the yield flies from `from`, a point on the
// map, and the reply is immediate and empty. If there is a rare find, the reply waits for the server. The goods are
// then loaded into the cart directly, and only the experience flies, from `fromScreen`.
inline Verdict CanCollectYield(const Resource& resource) { return CanCollectYield(resource.GetUniqueId()); }
Reply<std::optional<RareYield>> CollectYield(Resource& resource, Vec3 from = {}, Vec3 fromScreen = {});

// True if the piggy that works at the resource will bring back a rare find.
bool HasRareFind(const Resource& resource);

// The result of Whistle.
struct Recall : Verdict {
  std::vector<std::int64_t> Resources;  // unique ids
  Rewards Goods;
  Reply<NewFinds> Next = Reply<NewFinds>::of({0});  // empty if there was no rare find
};
// Recalls the piggies on this map that have finished, as long as the cart has room. Fails with CartRoom if there is no
// room, with WrongState if no piggy has finished, or if the player can't pay.
Dispatch CanWhistle();
// `screenPointOf` returns the screen position from which a resource's experience flies.
Recall Whistle(const std::function<Vec3(const Resource&)>& screenPointOf = {});

}  // namespace talvora::Actions
