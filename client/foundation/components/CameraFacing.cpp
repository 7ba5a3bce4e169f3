/*
 * On each update, aligns the object with the direction from it to the main camera, using the
 * camera's up vector.
 */
#include "client/foundation/components/CameraFacing.hpp"

#include "engine/visual/Camera.hpp"

namespace talvora {

void CameraFacing::onUpdate() {
  const Camera* camera = Camera::main(world());
  if (!camera) return;
  const Object& eye = camera->object();
  object().setRotation(lookAlong(eye.position() - object().position(), eye.up()));
}

}  // namespace talvora
