// Trips: a cart drives to a map by itself, and returns with what its crew has gathered and won.
#pragma once

#include "client/actions/carts/Garage.hpp"
#include "client/state/Reply.hpp"
#include "client/state/rules/TripPlan.hpp"

namespace talvora::Actions {

inline std::int64_t MinCrewForTrip(const Cart& cart) { return MinCrewForTrip(cart.CartMasterId); }
// Doesn't check all conditions of a trip. CheckAutoPlay checks the others.
inline Verdict CanStartTrip(const Cart& cart, std::int32_t mapId) { return CanStartTrip(cart.Id, mapId); }
TripPlan PlanTrip(const Cart& cart, std::int32_t mapId);  // call only if CanStartTrip succeeds
Reply<> StartTrip(Cart& cart, std::int32_t mapId);

Verdict CanEndTripForGems(const Cart& cart);
// Ends a running trip immediately. Costs Cart::GetAutoplayCompleteImmediatelyPrice in gems. Not every map allows it.
Verdict EndTripForGems(Cart& cart);

// Ends the trip and returns true if its time is over. Sends no request, because the server ends the trip by itself.
bool EndTripIfOver(Cart& cart);

}  // namespace talvora::Actions
