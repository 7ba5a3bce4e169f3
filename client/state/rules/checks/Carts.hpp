// Checks for the player's carts. `cartId` identifies a single cart, `masterId` a row of the table of carts.
#pragma once

#include "client/state/rules/CartCargo.hpp"
#include "client/state/rules/checks/Costs.hpp"

namespace talvora::Actions {

// True if the cart is neither on a trip nor being upgraded.
Verdict IsCartIdle(std::int32_t cartId);

Verdict CanBuyCart(std::int32_t masterId);
// The village must have room for the cart's crew.
Verdict CanSellCart(std::int32_t cartId);
// Locking protects a cart from being sold.
Verdict CanLockCart(std::int32_t cartId);
// The cart replaces any other cart on the lot. The village must have room for the other cart's crew.
Verdict CanPark(std::int32_t cartId, std::int32_t lotId);

Materials CartUpgradeMaterials(std::int32_t cartMasterId);
// The cart's crew returns to the village, which must have room for it.
Verdict CanUpgradeCart(std::int32_t cartId, Missing missing);
// CanFinishUpgradeForGems is for an upgrade that is still running, CanFinishUpgrade for one whose time is up.
Verdict CanFinishUpgradeForGems(std::int32_t cartId);
Verdict CanFinishUpgrade(std::int32_t cartId);

Verdict CanSetDriver(std::int32_t cartId, std::int32_t unitId);
// The crew consists of birds and piggies, so `type` must be Unit or Piggy.
Verdict CanAddCrew(std::int32_t cartId, CartCargo::LoadedType type, std::int32_t id, std::int64_t count);
Verdict CanRemoveCrew(std::int32_t cartId, CartCargo::LoadedType type, std::int32_t id, std::int64_t count);
Verdict CanSendCrewHome(std::int32_t cartId);
// Items and baby piggies can be unloaded if there is room for at least one. Chests can't be unloaded.
Verdict CanUnload(std::int32_t cartId, CartCargo::LoadedType type, std::int32_t id);

std::int64_t MinCrewForTrip(std::int32_t cartMasterId);
// The cart must not carry any items or baby piggies, because the trip's items need the room.
Verdict CanStartTrip(std::int32_t cartId, std::int32_t mapId);
// On some maps, the player can't pay gems to end a trip early.
bool CanEndTripsEarlyOn(std::int32_t mapId);
// Only for a trip that is still running. Afterwards, the cart returns by itself.
Verdict CanEndTripForGems(std::int32_t cartId);

}  // namespace talvora::Actions
