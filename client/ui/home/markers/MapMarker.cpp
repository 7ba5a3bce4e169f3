/*
 * Places pooled markers on the canvas of the current map, and gives badges their timer, bounce and
 * constant size on the screen. The bounce doesn't scale the object itself: the tween only changes
 * a factor, which ScaleWithDistance multiplies with the size for the distance. A subclass must
 * therefore call ScaleWithDistance regularly for both the bounce and the camera's movement to
 * show.
 */
#include "client/ui/home/markers/MapMarker.hpp"

#include <algorithm>
#include <glm/geometric.hpp>

#include "client/foundation/helpers/ObjectExtension.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/ui/scenes/IWorldMap.hpp"
#include "engine/ui/RectTransform.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora {
namespace {

constexpr float DistanceOfSizeOne = 1000;
constexpr float AppearFrom = 0.2f, AppearSeconds = 0.4f;
constexpr float ClickFrom = 1.1f, ClickSeconds = 0.7f;

}  // namespace

Object* MapMarker::Spawn(std::string_view path, Vec3 position, bool liesBelow) {
  Object* marker = InstancePoolManager::Instance().PopOrInstantiateFromResources(path, true);
  if (!marker) return nullptr;
  if (IWorldMap* map = IWorldMap::Current()) {
    map->AttachUI(*rectOf(*marker));
    if (liesBelow) marker->setSiblingIndex(0);
  }
  // Set after attaching, so that the new parent can't affect the final position.
  marker->setPosition(position);
  return marker;
}

void MapMarker::AlignToCamera() {
  if (const Camera* camera = Camera::main(world())) SetEulerAngleY(object(), GetEulerAngle(camera->object()).y);
}

// The minimum keeps the unsigned subtraction from wrapping: with Complete at 100 and the time at
// 130, the result is 0.
std::uint64_t MapBadge::Period::RemainingSeconds() const { return Complete - std::min(Complete, Timer::GetUnixTime()); }

float MapBadge::Period::Progress() const {
  if (Complete <= Start) return 1;
  // From 100 to 200, a time of 150 gives 0.5. Before the start, more than the whole period
  // remains, and the result would be negative without the maximum.
  return std::max(0.0f, 1 - static_cast<float>(RemainingSeconds()) / static_cast<float>(Complete - Start));
}

void MapBadge::PlayMotion(Motion motion) {
  // Otherwise the previous tween would go on writing the same factor.
  bounce_.cancel();
  motionFactor_ = motion == Motion::Stop ? 1 : motion == Motion::Appear ? AppearFrom : ClickFrom;
  if (motion != Motion::Stop) {
    const float seconds = motion == Motion::Appear ? AppearSeconds : ClickSeconds;
    Tween bounce = Tween::value(motionFactor_, 1.0f, seconds, [this](float factor) { motionFactor_ = factor; });
    bounce_ = world().service<Tweens>().play(object(), bounce.with(Ease::OutElastic));
  }
  AlignToCamera();
  // Applies the starting factor at once instead of waiting for the next update.
  ScaleWithDistance();
}

void MapBadge::ScaleWithDistance() {
  const Camera* camera = Camera::main(world());
  if (!camera) return;
  // This formula doesn't give the exact distance, but the layouts were designed for the sizes that result from it.
  const float distance = glm::length((object().position() - camera->object().position()) * camera->object().forward());
  // At rest, a distance of 1500 gives a scale of 1.5, which offsets the shrinking by perspective.
  const float size = motionFactor_ * distance / DistanceOfSizeOne;
  if (size != object().localScale().x) object().setLocalScale({size, size, object().localScale().z});
}

}  // namespace talvora
