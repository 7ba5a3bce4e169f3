#pragma once

#include "engine/scene/Describe.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

// Gives an object a random width and height when an animation event calls ScaleRandom().
class EF_RandomScale : public Component {
 public:
  Ref<Object> _transform;   // defaults to the component's own object
  Vec3 _originalScale{0};   // defaults to the object's initial scale
  bool randomScale = true;  // unused, but templates may set it
  float minScaleValue = 1, maxScaleValue = 1;

  void ScaleRandom();
  void onCreated() override;

  DESCRIBE(FIELDS(_originalScale, randomScale, minScaleValue, maxScaleValue), OPTIONAL_FIELDS(_transform),
           OPERATIONS(ScaleRandom))
};

// Rotates its object by random angles when it starts. The ranges are in degrees.
class EF_RondomROt : public Component {
 public:
  Vec2 RotX{0}, RotY{0}, RotZ{0};

  void onStart() override;

  DESCRIBE(FIELDS(RotX, RotY, RotZ))
};

}  // namespace talvora
