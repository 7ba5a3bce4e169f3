// Piggies of the cart in use at the resources of a map.
#pragma once

#include "client/actions/Verdict.hpp"
#include "client/state/map/ResourceState.hpp"

namespace talvora {
struct QueryMapResourceDataResponse;
}

namespace talvora::Actions {

using Resource = ResourceState::MapObjectResource;

// The server counts each such question as a visit. The resources that have a record by then take on their work and
// their rare finds; the answer tells of the monster groups too.
Verdict CanEnterMap(std::int32_t mapId);
Reply<QueryMapResourceDataResponse> LookAtMap(std::int32_t mapId);

Verdict CanSendPiggy(const Resource& place);
Verdict SendPiggy(Resource& place);

// The piggy comes back aboard, and its yield flies from `from`. Only a rare find takes the server's word: the reply to
// any other is there at once.
Verdict CanTakeYield(const Resource& place);
Reply<> TakeYield(Resource& place, Vec3 from = {});

}  // namespace talvora::Actions
