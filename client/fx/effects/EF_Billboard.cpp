/*
 * Turns an object towards the main camera in the way that Axis selects, adding random angles that
 * are drawn once at the start.
 */
#include "client/fx/effects/EF_Billboard.hpp"

#include "client/fx/effects/FxSupport.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora {

void EF_Billboard::onStart() {
  rotate_ = RandomAngles(RandomRotX, RandomRotY, RandomRotZ);
  if (Mirror) object().setLocalScale(-object().localScale());
}

void EF_Billboard::onUpdate() {
  const Camera* camera = Axis == Billboard_type::none ? nullptr : Camera::main(world());
  if (!camera) return;
  const Vec3 toCamera = camera->object().position() - object().position();
  const auto face = [&](Vec3 direction) { object().setRotation(lookAlong(direction) * fromEuler(rotate_)); };
  switch (Axis) {
    case Billboard_type::none:
      return;
    case Billboard_type::ALL:
      return face(toCamera);
    case Billboard_type::X:
      return face({0, toCamera.y, toCamera.z});
    case Billboard_type::Y:
      return face({toCamera.x, 0, toCamera.z});
    case Billboard_type::Z:
      return face({toCamera.x, toCamera.y, 0});
    case Billboard_type::LocalY:
      return RotateAboutLocalY(toCamera);
    case Billboard_type::Bar:
      // The exchange returns the old flag, so the scale is negated at the first update only and
      // doesn't flip on every frame. With Mirror, the two negations cancel out.
      if (!std::exchange(isBarMirrored_, true)) object().setLocalScale(-object().localScale());
      return object().setRotation(fromEuler(rotate_ + toEuler(camera->object().rotation())));
  }
}

void EF_Billboard::RotateAboutLocalY(Vec3 direction) {
  // In the object's own space, the yaw of the direction is the angle left to turn. With an extra
  // angle of 10 and a still camera, the next update finds -10 and turns by 0, so the extra doesn't
  // add up.
  RotateBy(object(), {0, yawOf(glm::inverse(object().rotation()) * direction) + rotate_.y, 0});
}

}  // namespace talvora
