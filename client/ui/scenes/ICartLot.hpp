#pragma once

#include "engine/scene/Action.hpp"

namespace talvora {

// Lets screens use a parking lot: village.GetBuildingObject(id)->get<ICartLot>().
class ICartLot {
 public:
  virtual ~ICartLot() = default;
  // Call after the cart has started or ended a trip, or was upgraded.
  virtual void UpdateCartModel() = 0;
  // Call after another cart has been parked here, or the cart has been moved to another lot. Plays the departure of the
  // old cart and the arrival of the new one, if any.
  virtual void ChangeCart(Action<> onComplete) = 0;
};

}  // namespace talvora
