/*
 * Varies an object's scale on request, or its rotation once at the start.
 */
#include "client/fx/effects/RandomLooks.hpp"

#include "client/fx/effects/FxSupport.hpp"

namespace talvora {

void EF_RandomScale::onCreated() {
  if (!_transform) _transform = object();
  if (_originalScale == Vec3(0)) _originalScale = _transform->localScale();
}

void EF_RandomScale::ScaleRandom() {
  // The factor applies to the stored scale, so repeated calls don't compound.
  const float factor = RandomBetween({minScaleValue, maxScaleValue});
  if (_transform) _transform->setLocalScale(_originalScale * Vec3(factor, factor, 1));
}

void EF_RondomROt::onStart() { RotateBy(object(), RandomAngles(RotX, RotY, RotZ)); }

}  // namespace talvora
