#pragma once

#include "client/ui/scenes/Provided.hpp"

namespace talvora {

class IMapGroup;

// Lets fights and carts change the map's mode. The current mode is MapStage::Mode.
class IMapModes : public Provided<IMapModes> {
 public:
  static constexpr const char* Name = "the modes of the map";

  // These adapt the camera, the cart and the UI to the mode.
  virtual void SetNormalMode() = 0;
  virtual void SetBattleMode(IMapGroup& target) = 0;
};

}  // namespace talvora
