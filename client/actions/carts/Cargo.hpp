// Loading and unloading a cart at home.
#pragma once

#include "client/actions/carts/Garage.hpp"
#include "client/state/Reply.hpp"
#include "client/state/rules/checks/Map.hpp"

namespace talvora::Actions {

inline Verdict CanSetDriver(const Cart& cart, std::int32_t unitId) { return CanSetDriver(cart.Id, unitId); }
Verdict SetDriver(Cart& cart, std::int32_t unitId);

inline Verdict CanAddCrew(const Cart& cart, Cart::LoadedType type, std::int32_t id, std::int32_t count = 1) {
  return CanAddCrew(cart.Id, type, id, count);
}
// AddCrew moves birds or piggies into the cart, RemoveCrew moves them back home. Both only change the client's state,
// so call ReportCrew after the last change.
ActionResult AddCrew(Cart& cart, Cart::LoadedType type, std::int32_t id, std::int32_t count = 1);
inline Verdict CanRemoveCrew(const Cart& cart, Cart::LoadedType type, std::int32_t id, std::int32_t count = 1) {
  return CanRemoveCrew(cart.Id, type, id, count);
}
ActionResult RemoveCrew(Cart& cart, Cart::LoadedType type, std::int32_t id, std::int32_t count = 1);
// Makes all birds and piggies that are still flying to or from the cart arrive immediately.
void LandFlyingCrew(Cart& cart);
inline Verdict CanSendCrewHome(const Cart& cart) { return CanSendCrewHome(cart.Id); }
Verdict SendCrewHome(Cart& cart);
// Reports the crew to the server, including birds and piggies that are still flying into the cart.
Verdict ReportCrew(Cart& cart);

Verdict CanUnload(const Cart& cart);
// Moves as many items and baby piggies to the village as there is room for. Chests stay in the cart.
ActionResult Unload(Cart& cart);

inline Verdict CanOpenChest(const Cart& cart, std::int32_t itemId) { return CanOpenChest(cart.Id, itemId); }
// Opens a chest from a dungeon. If there is no room for the reward, the reply fails with INVENTORY_FULL but contains
// the reward, and the caller must tell the player.
Reply<Rewards> OpenChest(Cart& cart, std::int32_t itemId);

}  // namespace talvora::Actions
