/*
 * Gives UI rectangles and scene objects a common position in the UI, so that callers needn't know
 * which kind they follow.
 */
#include "client/ui/home/guidance/GuideTarget.hpp"

#include <algorithm>

#include "client/ui/framework/core/UIManager.hpp"
#include "engine/ui/UiSystem.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora {

std::optional<Vec3> GuideTarget::GetPosition() const {
  // Convert to screen coordinates first, because the rectangle may be on the map's canvas.
  if (rect_) return UiSystem::Origin + Vec3(rect_->toScreen(rect_->rect().centre()), 0);
  // An empty target has no object, so it gets no camera and no position.
  const Camera* camera = object_ ? Camera::main(object_->world()) : nullptr;
  if (!camera) return std::nullopt;
  return UIManager::Instance().CameraViewportToWorldPoint(*camera, object_->position());
}

bool GuideTarget::IsHiddenOrCovered() const {
  // Scene objects and empty targets never count as hidden.
  if (!rect_) return false;
  if (!rect_->object().isActive()) return true;
  const Object& guidance = UIManager::Instance().LayerRect(Layer::Tutorial).object();
  const std::vector<UiHit> hits = UiSystem::current().hitsAt(rect_->toScreen(rect_->rect().centre()));
  const auto isTarget = [this](const UiHit& hit) { return hit.object->isChildOf(rect_->object()); };
  const auto top = std::ranges::find_if(hits, [&](const UiHit& hit) { return !hit.object->isChildOf(guidance); });
  // The target must itself be among the hits behind the top one. If nothing of it is hit at that
  // point, it doesn't count as covered.
  return top != hits.end() && !isTarget(*top) && std::any_of(top, hits.end(), isTarget);
}

}  // namespace talvora
