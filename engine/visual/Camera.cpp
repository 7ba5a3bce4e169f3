/*
 * Holds the settings of a camera, finds the main one and computes projections. Enabled cameras are
 * in a list of the world, which main() searches; projection() combines the object's placement with
 * the lens settings for a given screen size.
 */
#include "engine/visual/Camera.hpp"

#include <glm/gtc/matrix_inverse.hpp>
#include <glm/gtc/matrix_transform.hpp>

namespace talvora {

void Camera::Describe(TypeInfo<Camera>& type) {
  type.field("fieldOfView", &Camera::fieldOfView)
      .field("orthographic", &Camera::orthographic)
      .field("orthographicSize", &Camera::orthographicSize)
      .field("nearest", &Camera::nearest)
      .field("farthest", &Camera::farthest)
      .field("mask", &Camera::mask)
      .field("order", &Camera::order)
      .field("clears", &Camera::clears)
      .field("background", &Camera::background)
      .field("drawnByUi", &Camera::drawnByUi);
}

void Camera::onEnabled() { world().service<Enabled<Camera>>().add(*this); }
void Camera::onDisabled() { world().service<Enabled<Camera>>().remove(*this); }

// Searches the rest of the list for the tag even after finding a substitute. A tagged camera is
// returned even if the UI draws it.
Camera* Camera::main(const World& world) {
  auto* cameras = world.findService<Enabled<Camera>>();
  if (!cameras) return nullptr;
  Camera* first = nullptr;
  for (Camera* camera : cameras->all()) {
    if (camera->object().tag == "MainCamera") return camera;
    if (!first && !camera->drawnByUi) first = camera;
  }
  return first;
}

Projection Camera::projection() const { return projection(world().service<Viewport>().size); }

Projection Camera::projection(Vec2 screen) const {
  // Ignores the scale of the camera and its ancestors, which would distort the picture.
  const Mat4 placement = glm::translate(Mat4(1), object().position()) * glm::mat4_cast(object().rotation());
  // Avoids dividing by zero while the screen has no height. 1280 x 720 gives 1.78.
  const float aspect = screen.y > 0 ? screen.x / screen.y : 1;
  // The inverse turns the camera's placement into the matrix from world to camera.
  return {glm::inverse(placement),
          orthographic ? Projection::orthographic(orthographicSize, aspect, nearest, farthest)
                       : Projection::perspective(fieldOfView, aspect, nearest, farthest),
          screen};
}

REGISTER_COMPONENT(Camera);

}  // namespace talvora
