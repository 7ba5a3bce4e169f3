#pragma once

#include <cstdint>

#include "client/ui/scenes/Provided.hpp"

namespace talvora {

// What other screens may ask of those of the carts, and of their manager. Each "Open" shows a screen in its own way.
class ICartScreens : public Provided<ICartScreens> {
 public:
  static constexpr const char* Name = "the screens of the carts";

  enum class InventoryType : std::int32_t { BirdAndPiggy, ItemAndBabyPiggy };

  // `onStart` hears whether the cart is to make the trip by itself, and nothing if the player thinks better of it.
  virtual void OpenPrepare(std::int16_t cartId, std::int32_t mapId, Action<bool> onStart) = 0;
  virtual void OpenChange(std::int32_t parkingLotId) = 0;
  virtual void OpenInventory(std::int16_t cartId, InventoryType type) = 0;
  // On the panel that buys room. The village's camera stays where it is when that closes.
  virtual void OpenGarageToExtend(std::int32_t buildingId) = 0;
  virtual void OpenReceived(std::int16_t cartId) = 0;

  // Keeps the cart's lot up to date until its trip is over.
  virtual void RegisterAutoPlayCart(std::int16_t cartId) = 0;
  // Offers to end the trip for gems.
  virtual void RequestAutoPlayCompleteImmediately(std::int16_t cartId) = 0;
};

// A component that shows a cart with its driver within a screen: object.get<ICartModelViewer>().
class ICartModelViewer {
 public:
  virtual ~ICartModelViewer() = default;
  virtual void Init() = 0;  // shows none
  virtual void SetCart(std::int32_t cartMasterId, std::int32_t driverId) = 0;
};

}  // namespace talvora
