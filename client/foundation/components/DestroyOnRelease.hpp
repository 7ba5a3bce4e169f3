#pragma once

#include "engine/scene/World.hpp"

namespace talvora {

// Destroys its object when the game starts. For objects that are needed only while editing a scene.
class DestroyOnRelease : public Component {
 public:
  void onStart() override { object().destroy(); }

  DESCRIBE()
};

}  // namespace talvora
