// A cart's crew as a whole, for the map that it is about to drive to.
#pragma once

#include "client/actions/carts/Garage.hpp"

namespace talvora::Actions {

// Whether anything is still flying into the cart, or any bird or piggy to the village.
bool IsAnythingPending(const Cart& cart);

// `mapId` may be a dungeon's. Like Board, this changes the client only: ReportCrew follows.
Verdict CanAutoLoad(const Cart& cart);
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
