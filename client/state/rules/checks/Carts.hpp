// What a player may do with his carts.
#pragma once

#include "client/state/rules/CartCargo.hpp"
#include "client/state/rules/checks/Costs.hpp"

namespace talvora::Actions {

// Neither on a trip nor in an upgrade.
Verdict NeedsIdle(std::int32_t cartId);

Verdict CanBuyCart(std::int32_t masterId);
// Its crew goes home.
Verdict CanSellCart(std::int32_t cartId);
// A locked cart can't be sold.
Verdict CanLockCart(std::int32_t cartId);
// The cart that stands on the lot leaves it, and its crew goes home.
Verdict CanPark(std::int32_t cartId, std::int32_t lotId);

Materials CartUpgradeMaterials(std::int32_t cartMasterId);
// Its crew goes home.
Verdict CanUpgradeCart(std::int32_t cartId, Missing missing);
// For gems; once its time is over, CanFinishUpgrade does it for nothing.
Verdict CanHurryUpgrade(std::int32_t cartId);
Verdict CanFinishUpgrade(std::int32_t cartId);

Verdict CanSetDriver(std::int32_t cartId, std::int32_t unitId);
// The crew: `type` is Unit or Piggy.
Verdict CanBoard(std::int32_t cartId, CartCargo::LoadedType type, std::int32_t id, std::int64_t count);
Verdict CanAlight(std::int32_t cartId, CartCargo::LoadedType type, std::int32_t id, std::int64_t count);
Verdict CanSendCrewHome(std::int32_t cartId);
// Items and baby piggies, each as far as there is room for it. Chests stay aboard.
Verdict CanUnload(std::int32_t cartId, CartCargo::LoadedType type, std::int32_t id);

std::int64_t LeastCrewForTrip(std::int32_t cartMasterId);
// Cargo would take the room of what the trip brings.
Verdict CanStartTrip(std::int32_t cartId, std::int32_t mapId);
// Some maps keep a cart until its trip is over. No dungeon does.
bool MayCallBackFrom(std::int32_t mapId);
// For gems. Once its time is over it comes home by itself.
Verdict CanCallBack(std::int32_t cartId);

}  // namespace talvora::Actions
