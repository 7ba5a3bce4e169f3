#pragma once

#include "engine/scene/World.hpp"

namespace talvora {

// For objects that only help while a scene is being made.
class DestroyOnRelease : public Component {
 public:
  void onStart() override { object().destroy(); }

  DESCRIBE()
};

}  // namespace talvora
