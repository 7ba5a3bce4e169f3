#pragma once

#include "engine/scene/World.hpp"

namespace talvora {

// Keeps its object turned towards the main camera.
class CameraFacing : public Component {
 public:
  void onUpdate() override;

  DESCRIBE()
};

}  // namespace talvora
