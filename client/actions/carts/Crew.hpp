// Choosing a cart's crew for the map to which it will drive.
#pragma once

#include "client/actions/carts/Garage.hpp"

namespace talvora::Actions {

// True if anything is still flying into the cart, or if any bird or piggy is still flying to the village.
bool IsAnythingPending(const Cart& cart);

// Returns the ids of the piggies that can work on the map. Empty for a dungeon.
std::vector<std::int32_t> GetGatherersForMap(std::int32_t mapId);

// Fills the cart with a suitable crew. `mapId` can be the id of a dungeon. Changes only the client's state, so call
// ReportCrew afterwards.
Verdict AutoLoad(Cart& cart, std::int32_t mapId);

// The conditions for a trip. Conditions that don't apply are true.
struct AutoPlayConditions {
  bool MinCrew = true;
  bool MinPiggy = true;   // a piggy can do one of the map's jobs
  bool MinGate = true;    // one parking lot remains for the cart that the player drives
  bool Unit = true;       // at least one bird isn't a healer
  bool BabyPiggy = true;  // the map has battles; without room for piggies, a cart can only fight
  std::int64_t CrewCount = 0, PiggyCount = 0, GateCount = 0;

  bool AreMet() const { return MinCrew && MinPiggy && MinGate && Unit && BabyPiggy; }
};
AutoPlayConditions CheckAutoPlay(const Cart& cart, std::int32_t mapId);

}  // namespace talvora::Actions
