/*
 * Computes where the camera should be and passes that destination to MapCameraManager in each late
 * update. The destination consists of a focus, which is a followed object or a fixed position,
 * plus a scaled offset and a vector that depends on zoom and yaw. Move(), Zoom() and SetTarget()
 * change only these inputs, so the camera catches up smoothly afterwards, while Init() places it
 * there at once. Init() registers the late update and Free() removes it, so the calls belong in
 * pairs.
 */
#include "client/world/stage/MapCameraControlManager.hpp"

#include <glm/trigonometric.hpp>

#include "client/foundation/time/UpdateEventManager.hpp"
#include "client/world/stage/MapCameraManager.hpp"
#include "client/world/stage/MapNames.hpp"
#include "client/world/stage/MapStage.hpp"
#include "engine/physics/Collider.hpp"

namespace talvora {
namespace {

struct ZoomRange {
  float Min, Max;
};
// Limits for the camera's distance from its focus, one for each Target.
constexpr std::array<ZoomRange, 4> ZoomRanges{{{50, 270}, {50, 270}, {50, 400}, {100, 500}}};
constexpr float UnitsPerZoom = 20;
constexpr float Elevation = glm::radians(48.0f);
// How far the camera's focus can move down and up the map, as a fraction of the distance set by MoveLock(). It can't
// move as far up, because the tilted camera already sees more of that side.
constexpr float ReachDown = 0.75f, ReachUp = 0.4f;

}  // namespace

void MapCameraControlManager::Init(Target target, Object* followed, Vec3 position, Vec3 offset, ScrollLimits limits) {
  MapCameraManager& camera = MapCameraManager::Instance();
  isLocked_ = false;
  yaw_ = glm::radians(camera.GetEulerAngles().y);
  limits_ = limits;
  SetTarget(target, followed, position, offset);
  // Must follow SetTarget(), because the destination depends on the target, the focus and the
  // offset.
  camera.SetPosition(GetCameraDestination());
  UpdateEventManager::Instance().AddLateUpdate(Action<>::of<&MapCameraControlManager::OnLateUpdate>(this));
}

void MapCameraControlManager::Free() {
  // The update manager may already be gone when this runs.
  if (UpdateEventManager* updates = UpdateEventManager::FindInstance())
    updates->SubstractLateUpdate(Action<>::of<&MapCameraControlManager::OnLateUpdate>(this));
  followed_ = nullptr;
  callback_ = {};
}

void MapCameraControlManager::SetTarget(Target target, Object* followed, Vec3 position, Vec3 offset,
                                        Action<> callback) {
  CameraMoveSmoothTime = DefaultSmoothTime;
  target_ = target;
  followed_ = followed;
  position_ = position;
  offset_ = offset;
  SetCallback(std::move(callback));
}

// Shifts the fixed position, which has no visible effect while an object is being followed. The
// height is taken from the ground below, if there is any, and otherwise stays as it was.
void MapCameraControlManager::Move(Vec3 displacement, Action<> callback) {
  position_ += displacement;
  if (const auto hit = RaycastDown(position_)) {
    const std::string& tag = hit->collider->object().tag;
    if (tag == MapTags::Terrain || tag == MapTags::MonsterGroupRange) position_ = hit->point;
  }
  ClampFocus();
  SetCallback(std::move(callback));
}

void MapCameraControlManager::Zoom(float zoom, Action<> callback) {
  const ZoomRange range = ZoomRanges[Index()];
  // The distance is stored for each target separately. At 260 with a maximum of 270, a zoom of 1
  // asks for 280 and gets 270.
  zoomDistances_[Index()] = std::clamp(GetZoomDistance() + UnitsPerZoom * zoom, range.Min, range.Max);
  SetCallback(std::move(callback));
}

// Works back from the camera's actual position, so the result lags behind the focus while the
// camera is still moving, and it includes the scaled offset.
Vec3 MapCameraControlManager::GetTargetPosition() const {
  return MapCameraManager::Instance().GetPosition() - GetZoomVector();
}

void MapCameraControlManager::OnLateUpdate() {
  // The exchange empties callback_, so each callback is passed on only once.
  MapCameraManager::Instance().Move(GetCameraDestination(), CameraMoveSmoothTime, std::exchange(callback_, {}));
}

// Points from the focus up and back to the camera. With a yaw of 0 and a distance of 100, it is
// about (0, 74, -67).
Vec3 MapCameraControlManager::GetZoomVector() const {
  const float back = -std::cos(Elevation);
  return Vec3(back * std::sin(yaw_), std::sin(Elevation), back * std::cos(yaw_)) * GetZoomDistance();
}

bool MapCameraControlManager::IsFarFromTarget() const {
  constexpr float Far = 40;  // while the player drags the view, the camera is never this far behind
  return glm::distance(MapCameraManager::Instance().GetPosition(), GetCameraDestination()) > Far;
}

Vec3 MapCameraControlManager::GetCameraDestination() const {
  const Vec3 focus = followed_ ? followed_->position() : position_;
  // The offset shrinks as the camera gets closer: with a maximum of 270, it counts in full at 270
  // and by half at 135.
  return focus + offset_ * (GetZoomDistance() / ZoomRanges[Index()].Max) + GetZoomVector();
}

void MapCameraControlManager::ClampFocus() {
  const float size = MapStage::Instance().Size;
  Vec2 low{limits_.Left, limits_.Bottom}, high{size - limits_.Right, size - limits_.Top};
  if (moveLock_) {
    const Vec2 centre{moveLock_->Position.x, moveLock_->Position.z};
    // With a centre of (100, 100) and a displacement of 40, x can range from 60 to 140 and z from
    // 70 to 116, unless the map's own limits are tighter.
    low = glm::max(low, centre - Vec2(1, ReachDown) * moveLock_->Displacement);
    high = glm::min(high, centre + Vec2(1, ReachUp) * moveLock_->Displacement);
  }
  // Don't use std::clamp, because `low` can be greater than `high`.
  position_.x = std::min(std::max(low.x, position_.x), high.x);
  position_.z = std::min(std::max(low.y, position_.z), high.y);
}

// An empty callback keeps the one that is still waiting. A new one replaces it, and the replaced
// one is never called.
void MapCameraControlManager::SetCallback(Action<> callback) {
  if (callback) callback_ = std::move(callback);
}

}  // namespace talvora
