#pragma once

#include "engine/scene/World.hpp"

namespace talvora {

// Keeps its object at the position and rotation of `ObjectSync`.
class TransformSync : public Component {
 public:
  Ref<Object> ObjectSync;

  void onLateUpdate() override {
    if (!ObjectSync) return;
    object().setRotation(ObjectSync->rotation());
    object().setPosition(ObjectSync->position());
  }

  DESCRIBE(OPTIONAL_FIELDS(ObjectSync))
};

}  // namespace talvora
