#pragma once

#include "client/state/rules/VillageGrid.hpp"
#include "peers/player/ActingPlayer.hpp"

namespace talvora {

bool IsStanding(const Proto_Building& building);  // in the village, not in store
// One that is being upgraded has the size of its next level.
Footprint FootprintOf(const Proto_Building& building);

// The player's village as it is now, without the building of that unique id.
VillageGrid GridOf(const PlayerRecord& record, std::int32_t without = VillageGrid::NoBuilding);

// A bird camp that rises gives him a record of each bird that it opens.
void RaiseLevel(ActingPlayer& player, Proto_Building& building);

}  // namespace talvora
