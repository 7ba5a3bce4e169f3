#pragma once

#include <cstdint>

#include "client/state/Reply.hpp"

namespace talvora {

struct QueryBattleStatusDataResponse;
struct QueryMapResourceDataResponse;

// The records of the resources, groups and fights of the current map. They begin as the tables have them, all at rest;
// the server's answers then say what goes on.
namespace MapRecords {

void InitMapObject();

// Both wait for the next batch, and have changed the records when they are answered.
Reply<> RequestMapResourceData(std::int32_t mapId);
Reply<> RequestBattleStatusData();

// Of its monster groups; Actions::LookAtMap takes the resources.
void OnReceiveMapResourceDataResponse(const QueryMapResourceDataResponse& answer);
// A fight that doesn't match the group's monsters is dropped at both ends.
void OnReceiveBattleStatusDataResponse(const QueryBattleStatusDataResponse& answer);

}  // namespace MapRecords
}  // namespace talvora
