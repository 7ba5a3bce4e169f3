/*
 * Moves the main camera's object a little closer to a target position in each late update, and
 * shakes it on the way. Start registers the late update and Free removes it. Within an update, the
 * shake displaces the camera first and the smoothing then pulls it back, so the target itself
 * stays untouched by shaking. Without a camera, updates do nothing.
 */
#include "client/world/stage/MapCameraManager.hpp"

#include <glm/geometric.hpp>
#include <numbers>

#include "client/foundation/time/UpdateEventManager.hpp"
#include "engine/app/App.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora {
namespace {

constexpr float SqrMinDistance = 0.01f;
constexpr Vec3 DungeonAngles{45, -45, 0};

Vec2 RandomPointInUnitDisc(Random& random) {
  // The square root spreads the points evenly over the area: half of them lie farther out than
  // 0.71, as half of the area does.
  const float angle = random.range(0.0f, 2 * std::numbers::pi_v<float>);
  return Vec2(std::cos(angle), std::sin(angle)) * std::sqrt(random.unit());
}

}  // namespace

void MapCameraManager::Init(bool isDungeon) {
  const Camera* main = Camera::main(World::current());
  camera_ = main ? &main->object() : nullptr;
  // Keeps the first update from pulling the camera to an earlier target.
  targetPosition_ = GetPosition();
  if (camera_ && isDungeon) camera_->setRotation(fromEuler(DungeonAngles));
}

void MapCameraManager::Start() {
  UpdateEventManager::Instance().AddLateUpdate(Action<>::of<&MapCameraManager::OnLateUpdate>(this));
}

void MapCameraManager::Free() {
  if (UpdateEventManager* updates = UpdateEventManager::FindInstance())
    updates->SubstractLateUpdate(Action<>::of<&MapCameraManager::OnLateUpdate>(this));
  finishCallback_ = {};
  shake_ = {};
}

void MapCameraManager::SetPosition(Vec3 position) {
  targetPosition_ = position;
  if (camera_) camera_->setPosition(position);
}

// Also finds the main camera before Init() is called, because icons and gauges need its angle while the map is being
// built.
const Object* MapCameraManager::GetCamera() const {
  if (camera_) return camera_.get();
  const Camera* main = Camera::main(World::current());
  return main ? &main->object() : nullptr;
}

Vec3 MapCameraManager::GetPosition() const { return camera_ ? camera_->position() : Vec3(0); }

Vec3 MapCameraManager::GetEulerAngles() const {
  const Object* camera = GetCamera();
  return camera ? toEuler(camera->rotation()) : Vec3(0);
}

void MapCameraManager::Move(Vec3 targetPosition, float smoothTime, Action<> finishCallback) {
  targetPosition_ = targetPosition;
  smoothTime_ = smoothTime;
  if (finishCallback) finishCallback_ = std::move(finishCallback);
}

void MapCameraManager::Shake(float duration, float magnitude) { shake_ = {0, duration, magnitude}; }

void MapCameraManager::OnLateUpdate() {
  if (!camera_) return;
  const float seconds = World::current().time().delta;
  UpdateShake(seconds);
  // The callback is emptied before it is called, so that it can start another move with a callback
  // of its own.
  if (MoveSmoothly(seconds)) std::exchange(finishCallback_, {})();
}

// Shakes at full strength for three quarters of the duration, and then fades out.
void MapCameraManager::UpdateShake(float seconds) {
  // Also catches a duration of zero, before the division below.
  if (shake_.Elapsed >= shake_.Duration) {
    shake_ = {};
    return;
  }
  shake_.Elapsed += seconds;
  // At seven eighths of the duration, 4 * 0.875 - 3 is 0.5, which leaves half of the strength.
  const float strength = 1 - std::clamp(4 * shake_.Elapsed / shake_.Duration - 3, 0.0f, 1.0f);
  const Vec2 offset = RandomPointInUnitDisc(App::current().random()) * strength * shake_.Magnitude;
  camera_->setPosition(camera_->position() + Vec3(offset, 0));
}

// Approximates a critically damped spring, but ignores the previous velocity. Returns true when the camera has arrived.
bool MapCameraManager::MoveSmoothly(float seconds) {
  Vec3 away = camera_->position() - targetPosition_;
  if (away == Vec3(0)) return true;
  if (glm::dot(away, away) > SqrMinDistance) {
    const float x = 2 * seconds / std::max(smoothTime_, 0.0001f);
    // With a smooth time of 0.04 and a frame of 0.02 seconds, x is 1 and the factor 2 / 2.715, so
    // 10 units shrink to about 7.4.
    away *= (1 + x) / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
  }
  const bool hasArrived = glm::dot(away, away) <= SqrMinDistance;
  camera_->setPosition(hasArrived ? targetPosition_ : targetPosition_ + away);
  return hasArrived;
}

}  // namespace talvora
