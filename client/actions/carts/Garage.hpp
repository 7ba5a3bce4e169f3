// Buying, selling, parking and upgrading carts. The cart lab grows with Upgrade (village/Buildings.hpp).
#pragma once

#include "client/actions/Costs.hpp"
#include "client/actions/Gains.hpp"
#include "client/state/Reply.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/rules/checks/Carts.hpp"

namespace talvora::Actions {

using Cart = CartState::Cart;

inline Verdict NeedsIdle(const Cart& cart) { return NeedsIdle(cart.Id); }

// The places in the cart lab, and those that no cart takes: below 0 where the player has more carts than places.
std::int32_t GetCartLabInventorySize();
std::int32_t GetCartLabInventoryEmptySpace();
Reply<std::int16_t> BuyCart(std::int32_t masterId);  // the new cart's id

inline Verdict CanSellCart(const Cart& cart) { return CanSellCart(cart.Id); }
Reply<> SellCart(const Cart& cart);

inline Verdict CanLockCart(const Cart& cart) { return CanLockCart(cart.Id); }
Verdict LockCart(Cart& cart, bool isLocked);

// Into the parking lot with that unique id. The cart that stands there leaves it, and its crew goes home.
inline Verdict CanPark(const Cart& cart, std::int32_t lotId) { return CanPark(cart.Id, lotId); }
Reply<> Park(const Cart& cart, std::int32_t lotId);

// Its crew goes home. It keeps its row until the upgrade is finished.
inline Materials UpgradeMaterials(const Cart& cart) { return CartUpgradeMaterials(cart.CartMasterId); }
inline Verdict CanUpgrade(const Cart& cart, Missing missing = Missing::Refuse) {
  return CanUpgradeCart(cart.Id, missing);
}
Reply<> Upgrade(Cart& cart, Missing missing = Missing::Refuse);

// While time is left, at Cart::GetUpgradeImmediatelyPrice. Gains of both: the player's experience.
Verdict CanHurryUpgrade(const Cart& cart);
Reply<Gains> HurryUpgrade(Cart& cart);
// Once its time is over.
inline Verdict CanFinishUpgrade(const Cart& cart) { return CanFinishUpgrade(cart.Id); }
Done FinishUpgrade(Cart& cart);

}  // namespace talvora::Actions
