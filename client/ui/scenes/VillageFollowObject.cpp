/*
 * Places an overlay at a followed object, once when the object is set and then in each late
 * update. In world space it adds the offset and turns the overlay along the camera's view. On the
 * screen it projects the position into the UI, and with a Margin it also keeps the overlay inside
 * the screen and off the object.
 */
#include "client/ui/scenes/VillageFollowObject.hpp"

#include "client/foundation/helpers/ObjectExtension.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "engine/ui/RectTransform.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora {

void VillageFollowObject::SetFollowObject(Object* objectFollow, Vec3 offset, bool isWorldSpace) {
  objectFollow_ = objectFollow;
  offsetFollow_ = offset;
  isWorldSpace_ = isWorldSpace;
  UpdateFollowPosition();
}

void VillageFollowObject::UpdateFollowPosition() {
  const Camera* camera = objectFollow_ ? Camera::main(world()) : nullptr;
  if (!camera) return;
  if (isWorldSpace_) {
    object().setPosition(GetCenterPositionInChild(*objectFollow_) + offsetFollow_);
    object().setRotation(lookAlong(object().position() - camera->object().position()));
    return;
  }
  if (Margin == Vec3(0)) return FollowPosition(*camera, offsetFollow_);
  // This first placement only finds out where the object itself appears on the screen.
  FollowPosition(*camera, Vec3(0));
  const Vec2 followed = object().localPosition();
  FollowPosition(*camera, offsetFollow_);
  ClampToScreen();
  if (!rectOf(object())->rect().contains(followed - Vec2(object().localPosition()))) return;
  // The overlay would cover the object and block taps on it, so move it to the other side.
  FollowPosition(*camera, -offsetFollow_);
  ClampToScreen();
}

void VillageFollowObject::FollowPosition(const Camera& camera, Vec3 offset) {
  object().setPosition(UIManager::Instance().CameraViewportToWorldPoint(camera, objectFollow_->position() + offset));
  SetLocalPositionZ(object(), 0);
}

void VillageFollowObject::ClampToScreen() {
  const Rect screen = UIManager::Instance().LayerRect(Layer::World).rect(), overlay = rectOf(object())->rect();
  const Vec3 place = object().localPosition();
  // Limits the overlay's edges, not its origin. With a screen minimum of -500, a margin of 20 and
  // an overlay minimum of -50, x stays at or above -430.
  const Vec2 inSight = glm::clamp(Vec2(place), screen.min + Vec2(Margin.x, Margin.z) - overlay.min,
                                  screen.max() - Vec2(Margin) - overlay.max());
  object().setLocalPosition(Vec3(inSight, place.z));
}

}  // namespace talvora
