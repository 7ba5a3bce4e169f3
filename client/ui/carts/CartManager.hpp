#pragma once

#include "client/foundation/SceneSingleton.hpp"
#include "client/state/map/CartState.hpp"
#include "client/ui/framework/popups/GemPrompt.hpp"
#include "client/ui/scenes/ICartScreens.hpp"

namespace talvora {

// Ends the carts' trips and upgrades when their time is up. Other modules open the cart screens through this class.
class CartManager : public SceneSingleton<CartManager>, public ICartScreens {
 public:
  // Restarts the timers for the trips and upgrades of the player's carts.
  void Reset();
  void StopRefresh();
  void RegisterAutoPlayCart(std::int16_t cartId) override;
  void RegisterUpgradeCart(std::int16_t cartId);
  void RequestAutoPlayCompleteImmediately(std::int16_t cartId) override;

  void OpenCartPreparation(std::int16_t cartId, std::int32_t mapId, Action<bool> onStart) override;
  void OpenCartSelection(std::int32_t parkingLotId) override;
  void OpenCartInventory(std::int16_t cartId, InventoryType type) override;
  void OpenGarageToExtend(std::int32_t buildingId) override;
  void OpenReceivedCart(std::int16_t cartId) override;

  void onCreated() override;

 private:
  static Routine RefreshParkingLot(Ref<CartState::Cart> cart);
  static Routine RefreshCartLab(Ref<CartState::Cart> cart);

  GemPrompt callBack_;

  DESCRIBE()
};

}  // namespace talvora
