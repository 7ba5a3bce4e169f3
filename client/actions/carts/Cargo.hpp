// Loading and unloading a cart at home.
#pragma once

#include "client/actions/carts/Garage.hpp"
#include "client/state/Reply.hpp"
#include "client/state/rules/checks/Map.hpp"

namespace talvora::Actions {

inline Verdict CanSetDriver(const Cart& cart, std::int32_t unitId) { return CanSetDriver(cart.Id, unitId); }
Verdict SetDriver(Cart& cart, std::int32_t unitId);

// AddCrew moves birds or piggies into the cart, and RemoveCrew moves them back home. Both return them as gains, because
// their pictures still have to fly. Only the client's state changes, so call ReportCrew before any other action.
inline Verdict CanAddCrew(const Cart& cart, Cart::LoadedType type, std::int32_t id, std::int32_t count = 1) {
  return CanAddCrew(cart.Id, type, id, count);
}
ActionResult AddCrew(Cart& cart, Cart::LoadedType type, std::int32_t id, std::int32_t count = 1);
inline Verdict CanRemoveCrew(const Cart& cart, Cart::LoadedType type, std::int32_t id, std::int32_t count = 1) {
  return CanRemoveCrew(cart.Id, type, id, count);
}
ActionResult RemoveCrew(Cart& cart, Cart::LoadedType type, std::int32_t id, std::int32_t count = 1);
// Ends the flights of all birds and piggies, so that they arrive immediately.
void CommitCrew(Cart& cart);
inline Verdict CanSendCrewHome(const Cart& cart) { return CanSendCrewHome(cart.Id); }
Verdict SendCrewHome(Cart& cart);
// Reports the crew to the server, including birds and piggies that are still flying into the cart.
Verdict ReportCrew(Cart& cart);

// Moves as many items and baby piggies to the village as there is room for. Chests stay in the cart.
Verdict CanUnload(const Cart& cart);
ActionResult Unload(Cart& cart);

// Opens a chest from a dungeon. If there is no room for the reward, the reply fails with INVENTORY_FULL but contains
// the reward, and the caller must tell the player.
inline Verdict CanOpenChest(const Cart& cart, std::int32_t itemId) { return CanOpenChest(cart.Id, itemId); }
Reply<Rewards> OpenChest(Cart& cart, std::int32_t itemId);

}  // namespace talvora::Actions
