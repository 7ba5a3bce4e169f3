#pragma once

#include <cstdint>

namespace talvora {

// Implemented by UIMapSelect, for the cart screens that return to it. Both functions show the screen.
class IMapSelectScreen {
 public:
  virtual ~IMapSelectScreen() = default;
  virtual void ReturnFor(std::int32_t parkingLotId) = 0;  // with the lot's current cart
  virtual void Return(bool toDungeons) = 0;               // with the same lot as before
};

}  // namespace talvora
