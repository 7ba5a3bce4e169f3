// A cart's crew as a whole, for the map that it is about to drive to.
#pragma once

#include "client/actions/carts/Garage.hpp"

namespace talvora::Actions {

// Whether anything is still flying into the cart, or any bird or piggy to the village.
bool IsAnythingPending(const Cart& cart);

// Returns the ids of the piggies that can work on the map. Empty for a dungeon.
std::vector<std::int32_t> GatherersOn(std::int32_t mapId);

Verdict AutoLoad(Cart& cart, std::int32_t mapId);

// What a cart needs to make a trip by itself. A condition that doesn't apply to its kind is met.
struct AutoPlayConditions {
  bool MinCrew = true;
  bool MinPiggy = true;   // somebody can do one of the map's jobs
  bool MinGate = true;    // one lot is kept for driving
  bool Unit = true;       // the birds aren't all healers
  bool BabyPiggy = true;  // a cart without piggies finds fights there
  std::int64_t CrewCount = 0, PiggyCount = 0, GateCount = 0;

  bool AreMet() const { return MinCrew && MinPiggy && MinGate && Unit && BabyPiggy; }
};
AutoPlayConditions CheckAutoPlay(const Cart& cart, std::int32_t mapId);

}  // namespace talvora::Actions
