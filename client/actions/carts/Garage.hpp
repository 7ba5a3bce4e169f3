// Buying, selling, parking and upgrading carts. The cart lab grows with Upgrade (village/Buildings.hpp).
#pragma once

#include "client/actions/Costs.hpp"
#include "client/actions/Gains.hpp"
#include "client/state/map/CartState.hpp"

namespace talvora::Actions {

using Cart = CartState::Cart;

// Neither on a trip nor in an upgrade.
Verdict NeedsIdle(const Cart& cart);

// The places in the cart lab, and those that no cart takes: below 0 where the player has more carts than places.
std::int32_t GetCartLabInventorySize();
std::int32_t GetCartLabInventoryEmptySpace();
Verdict CanBuyCart(std::int32_t masterId);
Reply<std::int16_t> BuyCart(std::int32_t masterId);  // the new cart's id

Verdict CanSellCart(const Cart& cart);
Reply<> SellCart(const Cart& cart);

// A locked cart can't be sold.
Verdict CanLockCart(const Cart& cart);
Verdict LockCart(Cart& cart, bool isLocked);

// Into the parking lot with that unique id. The cart that stands there leaves it, and its crew goes home.
Verdict CanPark(const Cart& cart, std::int32_t lotId);
Reply<> Park(const Cart& cart, std::int32_t lotId);

// Its crew goes home. It keeps its row until the upgrade is finished.
Materials UpgradeMaterials(const Cart& cart);
Verdict CanUpgrade(const Cart& cart, Missing missing = Missing::Refuse);
Reply<> Upgrade(Cart& cart, Missing missing = Missing::Refuse);

// While time is left, at Cart::GetUpgradeImmediatelyPrice. Gains of both: the player's experience.
Verdict CanHurryUpgrade(const Cart& cart);
Reply<Gains> HurryUpgrade(Cart& cart);
// Once its time is over.
Verdict CanFinishUpgrade(const Cart& cart);
Done FinishUpgrade(Cart& cart);

}  // namespace talvora::Actions
