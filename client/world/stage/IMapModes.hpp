#pragma once

#include "client/ui/scenes/Provided.hpp"

namespace talvora {

class IMapGroup;

// What fights and carts may ask of the map's manager. The mode that holds is MapStage::Mode.
class IMapModes : public Provided<IMapModes> {
 public:
  static constexpr const char* Name = "the modes of the map";

  // Each turns camera, cart and displays to the mode.
  virtual void SetNormalMode() = 0;
  virtual void SetBattleMode(IMapGroup& target) = 0;
};

}  // namespace talvora
