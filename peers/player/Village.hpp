#pragma once

#include "client/state/rules/VillageGrid.hpp"
#include "peers/player/ActingPlayer.hpp"

namespace talvora {

bool IsStanding(const Proto_Building& building);  // in the village, not in store
// One that is being upgraded has the size of its next level.
Footprint FootprintOf(const Proto_Building& building);

// The player's village as it is now, without the building of that unique id.
VillageGrid GridOf(const PlayerRecord& record, std::int32_t without = VillageGrid::NoBuilding);
// Refuses a building of his that doesn't stand on free ground.
void CheckRoomFor(const PlayerRecord& record, const Proto_Building& building);

// A bird camp that rises gives him a record of each bird that it opens.
void RaiseLevel(ActingPlayer& player, Proto_Building& building);

// Refuses a level that there isn't, or that his camp is too low for. `needed` is what a CampLevelFor function says.
void CheckCamp(const ActingPlayer& player, ActingPlayer::BuildingType camp, std::optional<std::int32_t> needed);

}  // namespace talvora
