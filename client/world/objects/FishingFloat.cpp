/*
 * Moves a fishing float through cast, wait, bite and pull-in, and draws the line between it and
 * the rod. WorkStart runs the Cast routine, which normally ends in the Work state, while Work goes
 * there directly without a flight. WorkFinish replaces a routine that is still running with
 * PullIn, which ends by destroying the object. The state drives the animator, and Cast also checks
 * it on landing.
 */
#include "client/world/objects/FishingFloat.hpp"

#include <cmath>
#include <glm/geometric.hpp>
#include <numbers>

#include "client/foundation/pools/InstanceUtils.hpp"
#include "client/world/objects/CollectEffect.hpp"
#include "client/world/objects/FisherPiggy.hpp"
#include "client/world/stage/MapCameraManager.hpp"
#include "engine/flow/DelayedCalls.hpp"

namespace talvora {
namespace {

constexpr float SwingSeconds = 0.6f, PullSeconds = 0.2f, SplashSeconds = 3;
constexpr float ArcHeight = 0.5f;  // relative to the distance of the cast

}  // namespace

void FishingFloat::onCreated() {
  animator_ = object().getInChildren<Animator>(true);
  Object* eyelet = object().descendant("Link_Float");
  eyelet_ = eyelet ? eyelet : &object();
}

void FishingFloat::SetFisherPiggy(FisherPiggy& fisherPiggy) { fisherPiggy_ = fisherPiggy; }

void FishingFloat::PlaceAt(Vec3 position) {
  object().setPosition(position);
  // Only the yaw is used, so the float stays upright however high the camera is.
  object().setRotation(fromEuler({0, yawOf(MapCameraManager::Instance().GetPosition() - position), 0}));
}

void FishingFloat::onLateUpdate() {
  // Hide the line if the piggy has disappeared, for example because the player has called it back.
  const bool isHeld = fisherPiggy_ && fisherPiggy_->object().isActive();
  FishingLineRenderer->setEnabled(isHeld);
  if (isHeld) FishingLineRenderer->points = {eyelet_->position(), fisherPiggy_->GetFishingLinePoint()};
}

void FishingFloat::SetState(State state) {
  state_ = state;
  if (animator_) animator_->setInteger("State", static_cast<int>(state));
}

void FishingFloat::WorkStart(Vec3 landing) {
  SetState(State::WorkStart);
  start(*this, Cast(landing));
}

Routine FishingFloat::Cast(Vec3 landing) {
  // During the swing the float sticks to the tip of the rod, so the flight starts wherever the tip
  // is when the swing ends.
  for (float swung = 0; swung < SwingSeconds; swung += world().time().delta) {
    if (fisherPiggy_) object().setPosition(fisherPiggy_->GetFishingLinePoint());
    co_await nextFrame();
  }
  const Vec3 from = object().position();
  const float length = glm::distance(from, landing);
  // If the first step already covers the distance, the loop is skipped, so a length of zero never
  // reaches the division below.
  for (float flown = Speed * world().time().delta; flown < length; flown += Speed * world().time().delta) {
    const float share = flown / length;
    // The sine is 0 at both ends and 1 halfway, so a cast over 10 units peaks 5 units above the
    // straight line.
    object().setPosition(lerp(from, landing, share) +
                         Up * (length * ArcHeight * std::sin(std::numbers::pi_v<float> * share)));
    co_await nextFrame();
  }
  PlaceAt(landing);
  PlaySplashEffect();
  // The work may already be complete if the piggy took a long time to arrive.
  if (state_ == State::WorkStart) SetState(State::Work);
}

void FishingFloat::Work(Vec3 landing) {
  PlaceAt(landing);
  SetState(State::Work);
}

void FishingFloat::WorkComplete() {
  if (!ripples_)
    ripples_ = InstanceUtils::SpawnParticle("Effect/Map/FishingWaveEffect", eyelet_.get(), object().position(), false);
  SetState(State::WorkComplete);
}

void FishingFloat::WorkFinish() {
  // A cast that is still in flight would otherwise go on moving the float while PullIn() waits.
  stopRoutines(*this);
  if (ripples_) ripples_->destroy();
  PlaySplashEffect();
  SetState(State::WorkFinish);
  start(*this, PullIn());
}

Routine FishingFloat::PullIn() {
  co_await forSeconds(PullSeconds);
  PlayCollectEffect();
  object().destroy();
}

void FishingFloat::PlaySplashEffect() {
  // The splash hangs on the float's parent, so that it outlives the float, which PullIn() destroys
  // after 0.2 seconds.
  Object* splash =
      InstanceUtils::SpawnParticle("Effect/Map/FishingSplashEffect", object().parent(), object().position(), false);
  if (splash) world().service<DelayedCalls>().call(*splash, {splash, &Object::destroy}, SplashSeconds);
}

void FishingFloat::PlayCollectEffect() { FishingCollectEffect::Launch(object().position()); }

}  // namespace talvora
