#pragma once

#include "engine/scene/World.hpp"

namespace talvora {

// Turns its object towards the main camera.
class CameraFacing : public Component {
 public:
  void onUpdate() override;

  DESCRIBE()
};

}  // namespace talvora
