#pragma once

#include "engine/scene/Action.hpp"

namespace talvora {

// What the screens of the carts may ask of a parking lot: village.GetBuildingObject(id)->get<ICartLot>().
class ICartLot {
 public:
  virtual ~ICartLot() = default;
  // Shows what has become of its cart: it leaves for a trip, is back, or has grown.
  virtual void UpdateCartModel() = 0;
  // The cart that is shown leaves, and the one that belongs here now comes up.
  virtual void ChangeCart(Action<> onComplete) = 0;
};

}  // namespace talvora
