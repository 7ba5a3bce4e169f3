#pragma once

#include <cstdint>

#include "client/state/Reply.hpp"

namespace talvora {

struct QueryBattleStatusDataResponse;
struct QueryMapResourceDataResponse;

// Manages the records of the current map's resources, monster groups and fights. InitMapObject() creates them from the
// tables in their initial state. The server's answers then update them.
namespace MapRecords {

void InitMapObject();

// Send the request with the next batch. The records have been updated when the reply completes.
Reply<> RequestMapResourceData(std::int32_t mapId);
Reply<> RequestBattleStatusData();

// Only updates the monster groups, because Actions::FetchMapObjects updates the resources.
void OnReceiveMapResourceDataResponse(const QueryMapResourceDataResponse& answer);
// Restores the fights on the map. Cancels a fight if client and server have different monsters for it.
void OnReceiveBattleStatusDataResponse(const QueryBattleStatusDataResponse& answer);

}  // namespace MapRecords
}  // namespace talvora
