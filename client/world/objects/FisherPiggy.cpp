/*
 * Extends a piggy's work with a fishing float. StartWork sends the piggy to its stand, and
 * OnWorkStarted then casts the float from the rod to the water. ResetWork skips both and restores
 * work that is already in progress. The float is kept in float_ until the work is completed or the
 * piggy is disabled.
 */
#include "client/world/objects/FisherPiggy.hpp"

#include "client/foundation/pools/InstanceUtils.hpp"

namespace talvora {
namespace {

constexpr float CastSoundSeconds = 0.5f;

}  // namespace

void FisherPiggy::onCreated() {
  Piggy::onCreated();
  rodTip_ = object().descendant("Link_Fish");
}

void FisherPiggy::onDisabled() {
  Piggy::onDisabled();
  // Clears float_ as well, so that CreateFloat can make a new one later.
  if (float_) std::exchange(float_, {})->object().destroy();
}

void FisherPiggy::SetState(State state) {
  Piggy::SetState(state);
  if (state == State::WorkComplete && float_) float_->WorkComplete();
}

void FisherPiggy::StartWork(Object& target) {
  target_ = target;
  Move(GetSpotPosition(StandName));
}

void FisherPiggy::OnWorkStarted() {
  const Vec3 water = GetSpotPosition(WaterName);
  Face(water);
  CreateFloat(GetFishingLinePoint());
  if (float_) float_->WorkStart(water);
  PlayWorkStartSoundAfter(CastSoundSeconds);
}

void FisherPiggy::ResetWork(Object& target) {
  target_ = target;
  const Vec3 water = GetSpotPosition(WaterName);
  Face(water);
  CreateFloat(water);
  if (float_) float_->Work(water);
  // The float must exist by now, because SetState tells it if the work is already complete.
  SetState(IsWorkDone() ? State::WorkComplete : State::Work);
}

void FisherPiggy::CompleteWork() {
  Piggy::CompleteWork();
  // Lets go of the float, so that onDisabled doesn't destroy it while it finishes.
  if (float_) std::exchange(float_, {})->WorkFinish();
}

// Returns the position of one of the fishing spot's children, or of the spot itself if the child doesn't exist.
Vec3 FisherPiggy::GetSpotPosition(const char* child) const {
  if (!target_) return object().position();
  const Object* point = target_->child(child);
  return (point ? *point : *target_).position();
}

void FisherPiggy::CreateFloat(Vec3 position) {
  // A piggy has at most one float, so an existing one is kept where it is.
  if (float_) return;
  Object* made = InstanceUtils::SpawnObject("Effect/Map/FishingFloat", object().parent(), true);
  float_ = made ? made->get<FishingFloat>() : nullptr;
  if (!float_) return;
  float_->PlaceAt(position);
  float_->SetFisherPiggy(*this);
}

}  // namespace talvora
