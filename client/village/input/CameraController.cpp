/*
 * Moves the village camera towards a goal that fingers and other code set. LookAt and Distance
 * hold the goal, while marker_ and currentDistance_ hold what is shown. Drags, flicks and the
 * MoveCamera functions only add to moveVector_, and onLateUpdate() spends that sum once a frame,
 * eases the shown values towards the goal and then places the camera. Setters keep the earlier
 * goal in PrevLookAt and PrevDistance for ReturnFocus(), and their callbacks run from the late
 * update.
 */
#include "client/village/input/CameraController.hpp"

#include <algorithm>
#include <cmath>

#include "client/foundation/helpers/ExpandMethods.hpp"
#include "client/state/player/LocalData.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/village/map/Map.hpp"
#include "client/village/map/Overlays.hpp"
#include "engine/app/App.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora::Village {
namespace {

constexpr float Epsilon = 0.5f;  // the camera has arrived if its squared distance is smaller
constexpr std::size_t SnapshotCount = 20;
// A drag only becomes a flick if its last frames go in the same direction as the whole drag.
constexpr std::size_t LastFrames = 4;
// Cosine of the widest angle allowed between the two directions, about 26 degrees.
constexpr float SameWay = 0.9f;
constexpr float WheelSeconds = 1.0f / 30;

float SquaredLength(Vec3 vector) { return glm::dot(vector, vector); }
// One NaN or infinite component spoils the sum, so a single test covers all three. Components
// whose squares overflow a float fail too.
bool IsFinite(Vec3 vector) { return std::isfinite(SquaredLength(vector)); }

template <class T>
T ClampedLerp(const T& from, const T& to, float share) {
  // The cap stops an overshoot after a long frame. With a dampening of 5, a frame of 0.3 s would
  // give a share of 1.5.
  return lerp(from, to, std::min(share, 1.0f));
}

}  // namespace

void CameraController::onCreated() {
  marker_ = PrevLookAt = LookAt = DefaultCameraLookAt;
  currentDistance_ = PrevDistance = Distance = DefaultCameraDistance;
}

// Ends any drag or flick, so a finger that is still down no longer moves the view. A callback that
// is still waiting is replaced without being called.
void CameraController::SetLookAtPosition(Vec3 position, bool isSmooth, Action<> onComplete) {
  if (!IsCameraPositionSaveLock) PrevLookAt = LookAt;
  draggingFinger_.reset();
  currentState_ = State::None;
  LookAt = position;
  isMoveEdge_ = false;
  isSmoothLookAt_ = isSmooth;
  onCompleteSetLookAtPosition_ = std::move(onComplete);
}

void CameraController::SetDistance(float distance, bool isSmooth, Action<> onComplete) {
  if (!IsCameraPositionSaveLock) PrevDistance = Distance;
  Distance = distance;
  isSmoothZoom_ = isSmooth;
  onCompleteSetDistance_ = std::move(onComplete);
}

void CameraController::SetFocusTarget(Object* target, float distance) {
  followTarget_ = target;
  if (!target) return;
  // Following overwrites LookAt in each frame, so the view must be stored before that begins.
  if (!IsCameraPositionSaveLock) PrevLookAt = LookAt;
  SetDistance(distance, true);
}

// The target must go first, because UpdateLookAt() prefers it to LookAt. Unless the save lock is
// set, the setters store the view being left, so a second call returns to it. onComplete waits for
// the look-at point only, not for the zoom.
void CameraController::ReturnFocus(Action<> onComplete) {
  followTarget_ = nullptr;
  SetLookAtPosition(PrevLookAt, true, std::move(onComplete));
  SetDistance(PrevDistance, true);
  Overlays::ShowMainDisplay();
}

void CameraController::SaveCameraPosition() const {
  Preferences& preferences = App::current().preferences();
  preferences.setText(LocalData::KeyMyVillageCameraLookAt, ExpandMethods::SerializeVector3(LookAt));
  preferences.setFloat(LocalData::KeyMyVillageCameraDistance, Distance);
}

// Missing, unreadable or non-finite values give the defaults. A NaN must not get through, since
// clamping would not remove it.
void CameraController::LoadCameraPosition() {
  const Preferences& preferences = App::current().preferences();
  const auto lookAt =
      ExpandMethods::DeserializeVector3(preferences.getText(LocalData::KeyMyVillageCameraLookAt).value_or(""));
  const auto distance = preferences.getFloat(LocalData::KeyMyVillageCameraDistance);
  SetLookAtPosition(lookAt && IsFinite(*lookAt) ? *lookAt : DefaultCameraLookAt, false);
  SetDistance(distance && std::isfinite(*distance) ? *distance : DefaultCameraDistance, false);
}

void CameraController::MoveCameraAngle(Vec3 move) {
  isMoveEdge_ = true;
  moveVector_ += object().rotation() * move;
}

// With setPlane, the height of the touched collider is kept in groundHeight_. Later calls of the
// same drag pass false and so stay on that horizontal plane, or the point would jump when the
// finger crosses something tall.
Vec3 CameraController::GetHitPoint(Vec2 screenPoint, bool setPlane) {
  const Ray ray = object().get<Camera>()->ray(screenPoint);
  if (setPlane)
    if (const auto hit = world().service<Physics>().raycast(ray)) groundHeight_ = hit->point.y;
  return ray.at(Plane{Up, groundHeight_}.hit(ray).value_or(0));
}

void CameraController::OnFingerDown(const Finger& finger) {
  if (IsLock) return;
  if (!finger.missedUi)
    for (const char* screen : {"UIStoreBuilding", "UIBuildTime", "UIStarBottleBar"})
      UIManager::Instance().DeactivateUI(screen);
  followTarget_ = nullptr;
  isMoveEdge_ = isSmoothLookAt_ = false;
  // Stops a glide at the point now in view. A look-at callback that is still waiting then runs in
  // the next late update, because the distance left is 0.
  LookAt = marker_;
  flickDistance_ = Vec3(0);
  currentState_ = State::FingerDown;
  draggingFinger_ = finger.index;
  hitPoint_ = GetHitPoint(finger.position, true);
}

void CameraController::OnSoloDrag() {
  const std::vector<Finger>& fingers = Gestures::current().fingers();
  if (fingers.empty() || draggingFinger_ != fingers.front().index) return;
  const Vec3 point = GetHitPoint(fingers.front().position, false);
  if (currentState_ == State::Drag) {
    // If the finger goes from ground point x = 10 to x = 13, the view moves by -3, which brings
    // point 10 back under the finger. That is why hitPoint_ stays fixed during the drag.
    moveVector_ += hitPoint_ - point;
  } else if (currentState_ == State::FingerDown && SquaredLength(hitPoint_ - point) > DragSensitive) {
    currentState_ = State::Drag;
    hitPoint_ = point;  // or the view would jump by the distance dragged so far
    Map::Instance().HidePrompts();
  }
}

// StartFlick() must come after the state is reset, since it may set Flick, and before the
// snapshots are cleared, since it reads them.
void CameraController::OnFingerUp(const Finger& finger) {
  if (draggingFinger_ == finger.index) {
    draggingFinger_.reset();
    currentState_ = State::None;
    StartFlick();
  }
  isPinch_ = false;
  snapshots_.clear();
}

void CameraController::StartFlick() {
  if (snapshots_.size() < 2) return;
  const Vec3 end = snapshots_.back().Position;
  const Vec3 whole = end - snapshots_.front().Position;
  // Compares the newest snapshot with the one four before it, or with the oldest if there are
  // fewer. If the view stood still in those frames, the vector is zero, the test below fails and
  // no flick starts.
  const Vec3 last = end - snapshots_[snapshots_.size() - 1 - std::min(LastFrames, snapshots_.size() - 1)].Position;
  float seconds = 0;
  for (const Snapshot& snapshot : snapshots_) seconds += snapshot.DeltaTime;
  if (seconds <= 0 || glm::dot(whole, last) <= SameWay * glm::length(whole) * glm::length(last)) return;
  flickDistance_ = whole;
  flickDeltaTime_ = seconds;
  currentState_ = State::Flick;
}

void CameraController::OnPinch(float scale) {
  if (IsLock || Gestures::current().isUiInUse()) return;
  // If no finger touches the screen, the zoom comes from a mouse wheel.
  isPinch_ = !Gestures::current().fingers().empty();
  // Movement from before the pinch must not turn into a flick when the fingers lift.
  snapshots_.clear();
  // A scale below 1 moves the camera away. The wheel uses a fixed time step, so its effect doesn't
  // depend on the frame rate: a scale of 0.9 at speed 300 adds about 1 unit.
  Distance += (1 - scale) * ZoomSpeed * (isPinch_ ? world().time().delta : WheelSeconds);
}

void CameraController::onLateUpdate() {
  const float seconds = world().time().delta;
  if (draggingFinger_ && !isPinch_) RecordSnapshot();
  // Must run before UpdateLookAt(), which applies moveVector_ and resets it.
  if (currentState_ == State::Flick) UpdateFlick(seconds);
  UpdateLookAt(seconds);
  UpdateZoom(seconds);
  object().setPosition(marker_ - object().forward() * currentDistance_);
  for (const Ref<Object>& other : SyncCameras) {
    if (!other) continue;
    other->setPosition(object().position());
    other->setRotation(object().rotation());
  }
}

void CameraController::RecordSnapshot() {
  // The check comes before the push, so up to 21 positions are kept, which span 20 steps.
  if (snapshots_.size() > SnapshotCount) snapshots_.pop_front();
  snapshots_.push_back({object().position(), world().time().delta});
}

void CameraController::UpdateFlick(float seconds) {
  if (glm::length(flickDistance_) <= 0.001f) {
    currentState_ = State::None;
    return;
  }
  // Continues at the average speed of the drag. After 30 units in 0.3 s, a frame of 0.02 s moves
  // the view by 2 units, and the next by 1.8.
  moveVector_ += flickDistance_ * (seconds / flickDeltaTime_ * FlickFactor);
  flickDistance_ *= FlickBreakFactor;
}

// Returns the point that the camera must look at to show the target in the centre of the screen. The point has the same
// height as LookAt.
Vec3 CameraController::GetFollowTargetPosition() const {
  const Vec3 target = followTarget_->position(), view = object().forward();
  // Slides along the view direction to the height of LookAt. For a target 10 units above it and
  // view.y = -0.5, the factor is 20, which lowers the point by 10. The camera must not be level,
  // because view.y is the divisor.
  return target + view * ((LookAt.y - target.y) / view.y);
}

void CameraController::UpdateLookAt(float seconds) {
  LookAt = IsFollowing() ? GetFollowTargetPosition() : LookAt + Vec3(moveVector_.x, 0, moveVector_.z);
  LookAt = glm::clamp(LookAt, MinBounds, MaxBounds);
  // Also reset while following, so movements made in that time are dropped instead of being
  // applied later.
  moveVector_ = Vec3(0);
  const bool glides = IsFollowing() || isMoveEdge_ || isSmoothLookAt_;
  // A plain drag is applied at once so that the ground stays under the finger. Other movements
  // ease in.
  marker_ = glides ? ClampedLerp(marker_, LookAt, seconds * MoveDampening) : LookAt;
  // The exchange empties the field before the call, so a callback runs once and may itself set a
  // new one.
  if (SquaredLength(marker_ - LookAt) < Epsilon) std::exchange(onCompleteSetLookAtPosition_, nullptr)();
}

// A smooth zoom uses FollowZoomDampening until it is within 0.1 of the goal, then ZoomDampening
// takes over. A dampening of 0 or less jumps straight to the goal. From 200 to 300 with dampening
// 5 and frames of 0.02 s, the first step is 10 and the second 9. The callback already runs within
// 0.5.
void CameraController::UpdateZoom(float seconds) {
  Distance = std::clamp(Distance, MinDistance, MaxDistance);
  if (std::abs(currentDistance_ - Distance) < 0.1f) isSmoothZoom_ = false;
  const float dampening = isSmoothZoom_ ? FollowZoomDampening : ZoomDampening;
  currentDistance_ = dampening > 0 ? ClampedLerp(currentDistance_, Distance, seconds * dampening) : Distance;
  if (std::abs(currentDistance_ - Distance) < 0.5f) std::exchange(onCompleteSetDistance_, nullptr)();
}

}  // namespace talvora::Village
