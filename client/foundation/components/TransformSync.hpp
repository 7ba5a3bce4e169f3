#pragma once

#include "engine/scene/World.hpp"

namespace talvora {

// Keeps its object where another one is.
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
