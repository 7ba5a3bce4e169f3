// What goes into a cart at home, and what comes out of it.
#pragma once

#include "client/actions/carts/Garage.hpp"

namespace talvora::Actions {

Verdict CanSetDriver(const Cart& cart, std::int32_t unitId);
Verdict SetDriver(Cart& cart, std::int32_t unitId);

// The crew: `type` is Unit or Piggy. These change the client only, so that a screen full of taps is one request.
// Whoever calls them calls ReportCrew before anything else is done. Gains: those who are on their way, in or out.
Verdict CanBoard(const Cart& cart, Cart::LoadedType type, std::int32_t id, std::int32_t count = 1);
Done Board(Cart& cart, Cart::LoadedType type, std::int32_t id, std::int32_t count = 1);
Verdict CanAlight(const Cart& cart, Cart::LoadedType type, std::int32_t id, std::int32_t count = 1);
Done Alight(Cart& cart, Cart::LoadedType type, std::int32_t id, std::int32_t count = 1);
Verdict CanSendCrewHome(const Cart& cart);
Verdict SendCrewHome(Cart& cart);
// Those who are still flying into the cart count as aboard.
Verdict ReportCrew(Cart& cart);

// Items and baby piggies go to the village, each as far as there is room for it. Chests stay aboard.
Verdict CanUnload(const Cart& cart);
Done Unload(Cart& cart);

// A chest from a dungeon. After INVENTORY_FULL, of which the caller tells, the value is the reward without room.
bool IsChest(std::int32_t itemId);
Verdict CanOpenChest(const Cart& cart, std::int32_t itemId);
Reply<Rewards> OpenChest(Cart& cart, std::int32_t itemId);

}  // namespace talvora::Actions
