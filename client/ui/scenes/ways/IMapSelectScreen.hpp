#pragma once

#include <cstdint>

namespace talvora {

// Implemented by UIMapSelect, the screen where the player chooses a map. The cart screens call these functions to
// return to it.
class IMapSelectScreen {
 public:
  virtual ~IMapSelectScreen() = default;
  virtual void ReopenForLot(std::int32_t parkingLotId) = 0;  // for the cart in this parking lot
  virtual void Return(bool toDungeons) = 0;                  // for the parking lot that was selected before
};

}  // namespace talvora
