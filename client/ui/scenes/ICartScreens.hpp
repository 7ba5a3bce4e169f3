#pragma once

#include <cstdint>

#include "client/ui/scenes/Provided.hpp"

namespace talvora {

// Lets other modules open the cart screens and manage the carts' trips.
class ICartScreens : public Provided<ICartScreens> {
 public:
  static constexpr const char* Name = "the cart screens";

  enum class InventoryType : std::int32_t { BirdAndPiggy, ItemAndBabyPiggy };

  // Opens the screen where the player loads the cart. Calls `onStart` with true for a trip, or with false if the player
  // drives. Doesn't call it if the player cancels.
  virtual void OpenCartPreparation(std::int16_t cartId, std::int32_t mapId, Action<bool> onStart) = 0;
  virtual void OpenCartSelection(std::int32_t parkingLotId) = 0;
  virtual void OpenCartInventory(std::int16_t cartId, InventoryType type) = 0;
  // Opens the garage with the offer to extend it. When the garage closes, the village's camera stays where it is.
  virtual void OpenGarageToExtend(std::int32_t buildingId) = 0;
  virtual void OpenReceivedCart(std::int16_t cartId) = 0;

  // Call after a cart has left for a trip. Updates its parking lot now, and again when the trip ends.
  virtual void RegisterAutoPlayCart(std::int16_t cartId) = 0;
  // Asks the player whether to end the trip now by paying gems.
  virtual void RequestAutoPlayCompleteImmediately(std::int16_t cartId) = 0;
};

// Implemented by a component that shows a cart with its driver on a screen: object.get<ICartModelViewer>().
class ICartModelViewer {
 public:
  virtual ~ICartModelViewer() = default;
  virtual void Init() = 0;  // removes the shown cart
  virtual void SetCart(std::int32_t cartMasterId, std::int32_t driverId) = 0;
};

}  // namespace talvora
