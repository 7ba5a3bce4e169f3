/*
 * Watches carts that are on a trip or being upgraded, and opens the cart screens on request.
 * Registering a cart starts a routine that checks it at every CartTimerTick until the trip or
 * upgrade is over, then updates the cart and, for a trip, its parking lot. The routines belong to
 * this object, so StopRefresh ends them all at once.
 */
#include "client/ui/carts/CartManager.hpp"

#include "client/actions/carts/Trips.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/GoodsTexts.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/ui/carts/common/Shorthands.hpp"
#include "client/ui/carts/common/UICartReceived.hpp"
#include "client/ui/carts/garage/UICartChange.hpp"
#include "client/ui/carts/garage/UIGarage.hpp"
#include "client/ui/carts/inventory/UICartInventory.hpp"
#include "client/ui/carts/loading/UICartPrepare.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"

namespace talvora {
namespace {

// A cart whose time is up no longer counts as away, even while its status is still AutoPlay.
bool IsStillAway(const OwnCart* cart) {
  return cart && cart->Status() == CartStatus::AutoPlay && cart->GetAutoPlayRemainTime(Timer::Now()) > 0;
}

void ShowReturnMessage(const OwnCart& cart, std::int32_t mapId) {
  std::string cargo;
  // Two kinds of cargo are joined as in "Wood × 3, Stone × 2".
  for (const auto& [id, count] : cart.GetLoadedItems())
    cargo +=
        (cargo.empty() ? "" : ", ") + formatText("{0} × {1}", ExpandMethods::GetString(RewardType::Item, id), count);
  const auto map = MapRows().GetMap(mapId);
  std::string news = formatText(TextOf("CART_TRIP_BACK"), map ? map->GetName() : "", cargo);
  if (cart.BirdsSpent > 0) news += "\n" + formatText(TextOf("CART_TRIP_BACK_BIRDS"), cart.BirdsSpent);
  Popups::ShowAlertMessage(news);
}

}  // namespace

void CartManager::onCreated() {
  SceneSingleton::onCreated();
  ICartScreens::SetProvider(*this);
  Carts().OnResetCarts.Add({this, &CartManager::Reset});
  GameControl::Instance().Stopping.Add({this, &CartManager::StopRefresh});
}

void CartManager::Reset() {
  // Without this, carts that are already being watched would get a second routine.
  StopRefresh();
  for (const OwnCart* cart : Carts().GetCartArray()) {
    RegisterAutoPlayCart(cart->Id);
    RegisterUpgradeCart(cart->Id);
  }
}

void CartManager::StopRefresh() { stopRoutines(*this); }

void CartManager::RegisterAutoPlayCart(std::int16_t cartId) {
  OwnCart* cart = Carts().GetCart(cartId);
  if (IsStillAway(cart)) RefreshLot(cart->ParkingLotBuildingUID);
  // Started even if the cart isn't away, because the routine also ends a trip whose time ran out
  // before the registration.
  start(*this, RefreshParkingLot(cart));
}

void CartManager::RegisterUpgradeCart(std::int16_t cartId) { start(*this, RefreshCartLab(Carts().GetCart(cartId))); }

Routine CartManager::RefreshParkingLot(Ref<OwnCart> cart) {
  // Noted before the wait, so that the message appears only for trips that were still running when
  // the routine started.
  const bool isAwaited = IsStillAway(cart.get());
  // Read before the wait, so the message names the map of this trip even if the cart's MapIndex
  // changes when the trip ends.
  const std::int32_t mapId = cart ? std::int32_t{cart->MapIndex} : 0;
  while (IsStillAway(cart.get())) co_await forSeconds(CartTimerTick);
  // The cart is checked again because it may have disappeared during the wait.
  if (!cart || !Actions::EndTripIfOver(*cart)) co_return;
  RefreshLot(cart->ParkingLotBuildingUID);
  if (isAwaited) ShowReturnMessage(*cart, mapId);
}

Routine CartManager::RefreshCartLab(Ref<OwnCart> cart) {
  while (cart && cart->Status() == CartStatus::Upgrade) {
    // The new status ends the loop after one more tick.
    if (cart->GetUpgradeRemainTime() == 0) cart->SetStatus(CartStatus::UpgradeComplete);
    co_await forSeconds(CartTimerTick);
  }
}

void CartManager::RequestAutoPlayCompleteImmediately(std::int16_t cartId) {
  const Ref<OwnCart> cart = Carts().GetCart(cartId);
  // A function instead of a number, because the price depends on the current time. It gives no
  // price once the cart is back.
  const auto price = [cart]() -> std::optional<std::int32_t> {
    if (!IsStillAway(cart.get())) return std::nullopt;
    return cart->GetAutoplayCompleteImmediatelyPrice(Timer::Now());
  };
  const auto callBack = [cart] {
    // The lot is refreshed only if Tell returns false for the result of the purchase.
    if (cart && !Shortages::Instance().Tell(Actions::EndTripForGems(*cart))) RefreshLot(cart->ParkingLotBuildingUID);
  };
  callBack_.Show(*this, TextOf("MASTERDATA_CART_CONFIRM_AUTOPLAY_IMMEDIATELY"), price, {this, callBack});
}

void CartManager::OpenCartPreparation(std::int16_t cartId, std::int32_t mapId, Action<bool> onStart) {
  UICartPrepare::Open(SlideInFromAbove()).Init(cartId, mapId, std::move(onStart));
}

void CartManager::OpenCartSelection(std::int32_t parkingLotId) {
  // The id is narrowed to 16 bits, so it must not exceed 32767.
  UICartChange::Open(SlideInFromAbove(NotifyWhenOpen<UICartChange>())).Init(static_cast<std::int16_t>(parkingLotId));
}

void CartManager::OpenCartInventory(std::int16_t cartId, InventoryType type) {
  UICartInventory::Open(SlideInFromAbove(NotifyWhenOpen<UICartInventory>())).Init(cartId, type);
}

void CartManager::OpenGarageToExtend(std::int32_t buildingId) {
  UIGarage& garage = UIGarage::Return();
  garage.Init(buildingId);
  garage.InitWithExtend(false);
  garage.SetReturnFocus(false);
}

void CartManager::OpenReceivedCart(std::int16_t cartId) {
  UICartReceived::Open(SlideInFromAbove({}, SoundClip::EffectUiLevelUp)).Init(cartId);
}

}  // namespace talvora
