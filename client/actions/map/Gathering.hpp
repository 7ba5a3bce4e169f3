// Piggies of the cart in use at the resources of a map.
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

// The server counts each such question as a visit. The resources that have a record by then take on their work and
// their rare finds; the answer tells of the monster groups too.
Reply<QueryMapResourceDataResponse> LookAtMap(std::int32_t mapId, bool sendImmediately = true);

inline Verdict CanSendPiggy(const Resource& place) { return CanSendPiggy(place.GetUniqueId()); }
Verdict SendPiggy(Resource& place);

// One piggy to each ready place for which the cart still has one, in their order; farms get none. WrongState where no
// place is ready, Piggy where none gets a piggy, else what the payment says.
struct Dispatch : Verdict {
  std::vector<Resource*> Places;
};
Dispatch CanSendAllPiggies(std::span<Resource* const> places);
Dispatch SendAllPiggies(std::span<Resource* const> places);

// The unique ids of the places at which the server has hidden the next rare finds.
using NewFinds = std::vector<std::int64_t>;

// The piggy comes back aboard, and the place begins to grow again. Its yield flies from `from`, a point of the map, and
// the reply is there at once, and empty. A rare find takes the server's word: then the goods go straight into the cart,
// and only the experience flies, from `fromScreen`.
struct RareYield {
  Rewards Goods;
  NewFinds Next;
};
inline Verdict CanTakeYield(const Resource& place) { return CanTakeYield(place.GetUniqueId()); }
Reply<std::optional<RareYield>> TakeYield(Resource& place, Vec3 from = {}, Vec3 fromScreen = {});

// Whether the piggy that works there brings the rare find too.
bool HasRareFind(const Resource& place);

// Calls back all piggies of this map that have finished, as far as the cart has room. CartRoom, WrongState where there
// is nobody to call, else what the payment says.
struct Recall : Verdict {
  std::vector<std::int64_t> Places;  // by unique id
  Rewards Goods;
  Reply<NewFinds> Next = Reply<NewFinds>::of({0});  // the server is only asked at once after a rare find
};
Dispatch CanWhistle();
// The experience of each place flies from a point of the screen.
Recall Whistle(const std::function<Vec3(const Resource&)>& screenPointOf = {});

}  // namespace talvora::Actions
