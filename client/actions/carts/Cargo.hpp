// What goes into a cart at home, and what comes out of it.
#pragma once

#include "client/actions/carts/Garage.hpp"
#include "client/state/Reply.hpp"
#include "client/state/rules/checks/Map.hpp"

namespace talvora::Actions {

inline Verdict CanSetDriver(const Cart& cart, std::int32_t unitId) { return CanSetDriver(cart.Id, unitId); }
Verdict SetDriver(Cart& cart, std::int32_t unitId);

// The crew: `type` is Unit or Piggy. These change the client only, so that a screen full of taps is one request.
// Whoever calls them calls ReportCrew before anything else is done. Gains: those who are on their way, in or out.
inline Verdict CanBoard(const Cart& cart, Cart::LoadedType type, std::int32_t id, std::int32_t count = 1) {
  return CanBoard(cart.Id, type, id, count);
}
Done Board(Cart& cart, Cart::LoadedType type, std::int32_t id, std::int32_t count = 1);
inline Verdict CanAlight(const Cart& cart, Cart::LoadedType type, std::int32_t id, std::int32_t count = 1) {
  return CanAlight(cart.Id, type, id, count);
}
Done Alight(Cart& cart, Cart::LoadedType type, std::int32_t id, std::int32_t count = 1);
// Commits all birds and piggies that are still flying, into the cart or home.
void CommitCrew(Cart& cart);
inline Verdict CanSendCrewHome(const Cart& cart) { return CanSendCrewHome(cart.Id); }
Verdict SendCrewHome(Cart& cart);
// Those who are still flying into the cart count as aboard.
Verdict ReportCrew(Cart& cart);

// Items and baby piggies go to the village, each as far as there is room for it. Chests stay aboard.
Verdict CanUnload(const Cart& cart);
Done Unload(Cart& cart);

// A chest from a dungeon. After INVENTORY_FULL, of which the caller tells, the value is the reward without room.
inline Verdict CanOpenChest(const Cart& cart, std::int32_t itemId) { return CanOpenChest(cart.Id, itemId); }
Reply<Rewards> OpenChest(Cart& cart, std::int32_t itemId);

}  // namespace talvora::Actions
