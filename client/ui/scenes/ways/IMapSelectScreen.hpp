#pragma once

#include <cstdint>

namespace talvora {

// The screen UIMapSelect, for the screens of the carts that lead back to it. Both calls show it.
class IMapSelectScreen {
 public:
  virtual ~IMapSelectScreen() = default;
  virtual void ReturnFor(std::int32_t parkingLotId) = 0;  // anew, for the cart that stands there now
  virtual void Return(bool toDungeons) = 0;               // for the same lot as before
};

}  // namespace talvora
