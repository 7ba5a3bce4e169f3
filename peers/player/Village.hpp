#pragma once

#include "client/state/rules/VillageGrid.hpp"
#include "peers/player/ActingPlayer.hpp"

namespace talvora {

bool IsPlaced(const Proto_Building& building);  // false if it is in the inventory
// During an upgrade, a building already has the size of its next level.
Footprint FootprintOf(const Proto_Building& building);

// Returns the grid of the player's village. `without` is the unique id of a building to leave out.
VillageGrid MakeVillageGrid(const PlayerRecord& record, std::int32_t without = VillageGrid::NoBuilding);

// If the building is the bird camp, also unlocks the birds of the new level.
void IncreaseLevel(ActingPlayer& player, Proto_Building& building);

}  // namespace talvora
