#pragma once

#include "client/ui/scenes/Provided.hpp"

namespace talvora {

class IMapGroup;

// Switches the map between normal mode and fights. MapStage::Mode contains the current mode.
class IMapModes : public Provided<IMapModes> {
 public:
  static constexpr const char* Name = "the modes of the map";

  // Adapt the camera, the cart and the UI to the mode.
  virtual void SetNormalMode() = 0;
  virtual void SetBattleMode(IMapGroup& target) = 0;
};

}  // namespace talvora
