#pragma once

#include <cstdint>

#include "client/state/Reply.hpp"

namespace talvora {

struct QueryBattleStatusDataResponse;
struct QueryMapResourceDataResponse;

// The records of the current map's resources, monster groups and fights. InitMapObject() creates them from the tables,
// all idle; the server's answers then update them.
namespace MapRecords {

void InitMapObject();

// Both requests are sent with the next batch. When their replies complete, the records are up to date.
Reply<> RequestMapResourceData(std::int32_t mapId);
Reply<> RequestBattleStatusData();

// Only updates the monster groups; Actions::FetchMapObjects updates the resources.
void OnReceiveMapResourceDataResponse(const QueryMapResourceDataResponse& answer);
// If a fight doesn't match its group's monsters, it is removed here and on the server.
void OnReceiveBattleStatusDataResponse(const QueryBattleStatusDataResponse& answer);

}  // namespace MapRecords
}  // namespace talvora
