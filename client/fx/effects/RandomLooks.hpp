#pragma once

#include "engine/scene/Describe.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

// Gives its object, or another one, a random width and height whenever an animation asks for it.
class EF_RandomScale : public Component {
 public:
  Ref<Object> _transform;   // its own object unless set
  Vec3 _originalScale{0};   // the scale that the object had unless set
  bool randomScale = true;  // content may set it; nothing asks
  float minScaleValue = 1, maxScaleValue = 1;

  void ScaleRandom();
  void onCreated() override;

  DESCRIBE(FIELDS(_originalScale, randomScale, minScaleValue, maxScaleValue), OPTIONAL_FIELDS(_transform),
           OPERATIONS(ScaleRandom))
};

// Turns its object once, by degrees between these.
class EF_RondomROt : public Component {
 public:
  Vec2 RotX{0}, RotY{0}, RotZ{0};

  void onStart() override;

  DESCRIBE(FIELDS(RotX, RotY, RotZ))
};

}  // namespace talvora
