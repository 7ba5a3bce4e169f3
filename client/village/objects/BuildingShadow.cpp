/*
 * Keeps at most one shadow object under its owner, and replaces it only when the name changes or
 * the object is gone. Callers check AreShadowsEnabled themselves, and then call either
 * UpdateShadow or SetActive(false).
 */
#include "client/village/objects/BuildingShadow.hpp"

#include "client/foundation/GamePerformance.hpp"
#include "client/foundation/pools/InstanceUtils.hpp"

namespace talvora {

bool BuildingShadow::AreShadowsEnabled() { return GamePerformance::Instance().PerformanceLevel() == Performance::Mid; }

void BuildingShadow::UpdateShadow(const std::string& shadowName, Vec3 scale) {
  if (shadowName.empty()) return;
  // The same name reuses the object and only updates its transform. After a failed spawn the
  // reference is null, so the next call tries again.
  if (shadowName != shadowName_ || !objectShadow_) {
    DestroyShadow();
    shadowName_ = shadowName;
    objectShadow_ = InstanceUtils::SpawnObject("Building/Shadow/" + shadowName, &object(), false);
    if (!objectShadow_) return;
  }
  objectShadow_->setLocalPosition(Vec3(0));
  objectShadow_->setRotation(Quat(1, 0, 0, 0));  // or the shadow would rotate with the building
  objectShadow_->setLocalScale(scale);
  SetActive(true);
}

void BuildingShadow::SetActive(bool isActive) {
  if (objectShadow_) objectShadow_->setActive(isActive);
}

void BuildingShadow::DestroyShadow() {
  SetActive(false);
  if (objectShadow_) objectShadow_->destroy();
  objectShadow_ = nullptr;
}

}  // namespace talvora
