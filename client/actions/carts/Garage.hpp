// Buying, selling, parking and upgrading carts. To upgrade the cart lab, call Upgrade in village/Buildings.hpp.
#pragma once

#include "client/actions/Costs.hpp"
#include "client/actions/Gains.hpp"
#include "client/state/Reply.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/rules/checks/Carts.hpp"

namespace talvora::Actions {

using Cart = CartState::Cart;

inline Verdict IsCartIdle(const Cart& cart) { return IsCartIdle(cart.Id); }

// The capacity of the cart lab, and how much of it is free. The free capacity is negative if the player has too many
// carts.
std::int32_t GetCartLabInventorySize();
std::int32_t GetCartLabInventoryEmptySpace();
Reply<std::int16_t> BuyCart(std::int32_t masterId);  // returns the new cart's id

inline Verdict CanSellCart(const Cart& cart) { return CanSellCart(cart.Id); }
Reply<> SellCart(const Cart& cart);

inline Verdict CanLockCart(const Cart& cart) { return CanLockCart(cart.Id); }
Verdict LockCart(Cart& cart, bool isLocked);

inline Verdict CanPark(const Cart& cart, std::int32_t lotId) { return CanPark(cart.Id, lotId); }
// Parks the cart in the lot with the unique id `lotId`. If another cart is parked there, it leaves the lot, and its
// crew returns home.
Reply<> Park(const Cart& cart, std::int32_t lotId);

inline Materials UpgradeMaterials(const Cart& cart) { return CartUpgradeMaterials(cart.CartMasterId); }
inline Verdict CanUpgrade(const Cart& cart, Missing missing = Missing::Refuse) {
  return CanUpgradeCart(cart.Id, missing);
}
// Starts an upgrade to the next grade. The cart's crew returns home. The cart keeps its current row until the upgrade
// is finished.
Reply<> Upgrade(Cart& cart, Missing missing = Missing::Refuse);

Verdict CanFinishUpgradeForGems(const Cart& cart);
// Finishes a running upgrade immediately. Costs Cart::GetUpgradeImmediatelyPrice in gems, and grants experience.
Reply<Gains> FinishUpgradeForGems(Cart& cart);

inline Verdict CanFinishUpgrade(const Cart& cart) { return CanFinishUpgrade(cart.Id); }
// Finishes an upgrade whose time is over. Grants experience.
ActionResult FinishUpgrade(Cart& cart);

}  // namespace talvora::Actions
