/*
 * Turns an icon towards the camera and rescales it on each late update, and passes taps to the
 * callback.
 */
#include "client/ui/home/overlays/UIExclamation.hpp"

#include <glm/geometric.hpp>

#include "client/events/EventActionTarget.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora {

void UIExclamation::Init(std::string_view iconName, Action<> onClick) {
  if (auto* target = object().get<EventActionTarget>()) target->Name = "UIExclamation" + std::string(iconName);
  onClick_ = std::move(onClick);
  SetScale();
}

void UIExclamation::SetScale() {
  const Camera* camera = Camera::main(world());
  const Vec3 inherited = object().parent() ? object().parent()->scale() : Vec3(1);
  // The size is divided by the parent's scale below, so no axis of it may be zero.
  if (!camera || inherited.x * inherited.y * inherited.z == 0) return;
  object().setRotation(camera->object().rotation());
  // At a distance of 500 with a ScaleFactor of 1000, the icon needs a scale of 0.5. Under a parent
  // scaled by 2, its local scale is therefore 0.25.
  object().setLocalScale(glm::distance(camera->object().position(), object().position()) / ScaleFactor / inherited);
}

void UIExclamation::OnClick() {
  const Action<> onClick = onClick_;  // the callback may reuse this icon for another building
  onClick();
}

}  // namespace talvora
