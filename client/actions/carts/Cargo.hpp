// Loading and unloading a cart at home.
#pragma once

#include "client/actions/carts/Garage.hpp"
#include "client/state/Reply.hpp"
#include "client/state/rules/checks/Map.hpp"

namespace talvora::Actions {

inline Verdict CanSetDriver(const Cart& cart, std::int32_t unitId) { return CanSetDriver(cart.Id, unitId); }
Verdict SetDriver(Cart& cart, std::int32_t unitId);

// `type` is Unit or Piggy. These change only the client's state, so that many taps need only one request. Call
// ReportCrew before any other action. The gains are the birds and piggies that fly into the cart or back home.
inline Verdict CanAddCrew(const Cart& cart, Cart::LoadedType type, std::int32_t id, std::int32_t count = 1) {
  return CanAddCrew(cart.Id, type, id, count);
}
ActionResult AddCrew(Cart& cart, Cart::LoadedType type, std::int32_t id, std::int32_t count = 1);
inline Verdict CanRemoveCrew(const Cart& cart, Cart::LoadedType type, std::int32_t id, std::int32_t count = 1) {
  return CanRemoveCrew(cart.Id, type, id, count);
}
ActionResult RemoveCrew(Cart& cart, Cart::LoadedType type, std::int32_t id, std::int32_t count = 1);
// Commits all birds and piggies that are still flying, into the cart or home.
void CommitCrew(Cart& cart);
inline Verdict CanSendCrewHome(const Cart& cart) { return CanSendCrewHome(cart.Id); }
Verdict SendCrewHome(Cart& cart);
// Reports the crew to the server, including birds and piggies that are still flying into the cart.
Verdict ReportCrew(Cart& cart);

// Moves items and baby piggies to the village, as many as there is room for. Chests stay in the cart.
Verdict CanUnload(const Cart& cart);
ActionResult Unload(Cart& cart);

// Opens a chest from a dungeon. If it fails with INVENTORY_FULL, the value is the reward without room, and the caller
// must show the message.
inline Verdict CanOpenChest(const Cart& cart, std::int32_t itemId) { return CanOpenChest(cart.Id, itemId); }
Reply<Rewards> OpenChest(Cart& cart, std::int32_t itemId);

}  // namespace talvora::Actions
