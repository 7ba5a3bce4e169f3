#include "client/ui/home/guidance/GuideTarget.hpp"

#include "client/ui/framework/core/UIManager.hpp"
#include "engine/ui/UiSystem.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora {

std::optional<Vec3> GuideTarget::Place() const {
  // By way of the screen, which also serves a rectangle on a canvas that stands in the map.
  if (rect_) return UiSystem::Origin + Vec3(rect_->toScreen(rect_->rect().centre()), 0);
  const Camera* camera = object_ ? Camera::main(object_->world()) : nullptr;
  if (!camera) return std::nullopt;
  return UIManager::Instance().CameraViewportToWorldPoint(*camera, object_->position());
}

}  // namespace talvora
