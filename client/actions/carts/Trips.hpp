// A cart that drives to a map by itself, and comes back with what its crew has gathered and won.
#pragma once

#include "client/actions/carts/Garage.hpp"
#include "client/state/Reply.hpp"
#include "client/state/rules/TripPlan.hpp"

namespace talvora::Actions {

inline std::int64_t LeastCrewForTrip(const Cart& cart) { return LeastCrewForTrip(cart.CartMasterId); }
// The loading screen adds conditions of its own.
inline Verdict CanStartTrip(const Cart& cart, std::int32_t mapId) { return CanStartTrip(cart.Id, mapId); }
TripPlan PlanTrip(const Cart& cart, std::int32_t mapId);  // only after CanStartTrip
Reply<> StartTrip(Cart& cart, std::int32_t mapId);

// While time is left, on a map that allows it, at Cart::GetAutoplayCompleteImmediatelyPrice.
Verdict CanCallBack(const Cart& cart);
Verdict CallBack(Cart& cart);

// Brings it home if its time is over, and says whether it did. The server does the same by itself.
bool EndTripIfOver(Cart& cart);

}  // namespace talvora::Actions
