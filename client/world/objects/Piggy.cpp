/*
 * Plays a piggy's trip as a state machine: walk to the resource, work, wait, finish and run back
 * to the cart. SetState switches the animator and the path follower together, and onUpdate moves
 * on when the agent arrives, an animation ends or the record is complete. The start and the end of
 * the work come from outside, through StartWork or ResetWork and then CompleteWork. Piggies are
 * pooled, so Spawn calls Init to undo the changes of the last trip, and the piggy returns itself
 * to the pool when the trip is over.
 */
#include "client/world/objects/Piggy.hpp"

#include <glm/geometric.hpp>

#include "client/carts/Cart.hpp"
#include "client/foundation/helpers/ObjectExtension.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/world/stage/MapCameraManager.hpp"
#include "client/world/stage/MapNames.hpp"
#include "client/world/stage/MapStage.hpp"
#include "engine/flow/DelayedCalls.hpp"

namespace talvora {
namespace {

constexpr float GroundReach = 20;
constexpr float FirstBlowSeconds = 0.46f, SecondBlowSeconds = 1;

// Returns a point beside the resource where the camera can see the piggy: to the left or right, whichever is nearer to
// the piggy.
Vec3 GetPointBeside(Vec3 resource, Vec3 piggy) {
  // The sign of the dot product tells on which side the piggy is. If `side` is (1, 0, 0) and the
  // piggy stands 4 units away along negative x, the product is -4, so the point lies 1.5 units
  // along negative x, plus a little towards the camera.
  const Vec3 front = MoveTowardsCamera(Vec3(0), 1), side = glm::cross(Up, front);
  return resource + (glm::dot(piggy - resource, side) < 0 ? -side : side) * 1.5f + front * 0.5f;
}

}  // namespace

Piggy* Piggy::Spawn(std::int32_t id, std::int64_t resourceUniqueId) {
  const auto row = PiggyRows().GetPiggy(id);
  InstancePoolManager& pool = InstancePoolManager::Instance();
  Object* model = row ? pool.PopOrInstantiateFromResources("Character/Piggy/" + row->AssetPath, true) : nullptr;
  if (!model) return nullptr;
  Piggy* piggy = model->get<Piggy>();
  if (!piggy) {
    // The object has already left the pool, so it must be returned even though it has no Piggy
    // component.
    pool.Return(*model);
    return nullptr;
  }
  model->setParent(model->world().find(MapPaths::Piggies));
  piggy->Init(id, resourceUniqueId);
  return piggy;
}

void Piggy::onCreated() {
  agent_ = object().getOrAdd<NavAgent>();
  animator_ = object().getInChildren<Animator>(true);
  stoppingDistance_ = agent_->stoppingDistance;
  avoidsOthers_ = agent_->avoidsOthers;
}

void Piggy::Init(std::int32_t id, std::int64_t resourceUniqueId) {
  row_ = PiggyRows().GetPiggy(id);
  place_ = Resources().GetMapObjectResource(resourceUniqueId);
  agent_->stoppingDistance = stoppingDistance_;
  agent_->avoidsOthers = avoidsOthers_;
  // A piggy can enter the pool in the middle of a state, as when BackToCart() finds no cart. This
  // clears the old state and halts the agent.
  Stop();
}

void Piggy::SetState(State state) {
  state_ = state;
  if (animator_) animator_->setInteger("State", static_cast<int>(state));
  // Both walking states start a path to destination_, so it must be set before the call. Setting
  // the same state again restarts the path, which Move() and ChaseCart() use to change course.
  if (state == State::Move || state == State::BackToCart)
    PathFollower::Start(*agent_, destination_);
  else
    PathFollower::Halt(*agent_);
  if (state == State::WorkStart) OnWorkStarted();
}

void Piggy::StartWork(Object& target) {
  target_ = target;
  Move(GetPointBeside(target.position(), object().position()));
}

void Piggy::ResetWork(Object& target) {
  target_ = target;
  Face(target.position());
  // The work is already under way or done, so the WorkStart animation and its sounds are skipped.
  SetState(IsWorkDone() ? State::WorkComplete : State::Work);
}

void Piggy::OnWorkStarted() {
  if (target_) Face(target_->position());
  PlayWorkStartSoundAfter(FirstBlowSeconds);
}

void Piggy::Move(Vec3 point) {
  const std::optional<Vec3> ground = FindNearestGround(point);
  // Without ground in reach, the state and the destination stay as they are.
  if (!ground) return;
  destination_ = *ground;
  SetState(State::Move);
}

void Piggy::BackToCart() {
  const Cart* cart = Cart::Instance();
  if (!cart) return ReturnToPool(object());
  destination_ = cartSeenAt_ = cart->GetPosition();
  agent_->avoidsOthers = false;
  // The distance is measured between centres, so the piggy stops where the two circles touch: with
  // radii of 0.5 and 2, at 2.5 units.
  agent_->stoppingDistance = agent_->radius + cart->GetRadius();
  SetState(State::BackToCart);
  if (row_) SoundManager::Instance().PlayOnce(row_->PiggyWorkFinishSound);
}

void Piggy::onUpdate() {
  switch (state_) {
    case State::Idle:
      return Face(MapCameraManager::Instance().GetPosition());
    case State::Move:
      return WalkToWork();
    case State::WorkStart:
      if (HasAnimationEnded("Base Layer.WorkStart")) SetState(State::Work);
      return;
    case State::Work:
      if (IsWorkDone()) SetState(State::WorkComplete);
      return;
    case State::WorkComplete:
      return;
    case State::WorkFinish:
      if (HasAnimationEnded("Base Layer.WorkFinish")) BackToCart();
      return;
    case State::BackToCart:
      return ChaseCart();
  }
}

void Piggy::WalkToWork() {
  const PathFollower::Progress progress = PathFollower::Follow(*agent_, destination_);
  if (progress == PathFollower::Progress::Arrived) SetState(State::WorkStart);
  // Move() looks for ground near the destination again and restarts the path.
  if (progress == PathFollower::Progress::Lost) Move(destination_);
}

void Piggy::ChaseCart() {
  Cart* cart = Cart::Instance();
  const PathFollower::Progress progress = PathFollower::Follow(*agent_, destination_);
  // If the cart has disappeared, the trip ends just as it does on arrival.
  if (!cart || progress == PathFollower::Progress::Arrived) {
    Stop();
    ReturnToPool(object());
    if (cart) cart->Select();
  } else if (cart->GetPosition() != cartSeenAt_ && !agent_->isPathPending()) {
    // The cart has moved, so the piggy follows. A path that is still being computed is left alone,
    // because restarting it on each update could keep it from ever being ready.
    destination_ = cartSeenAt_ = cart->GetPosition();
    SetState(State::BackToCart);
  } else if (progress == PathFollower::Progress::Lost) {
    destination_ = FindNearestGround(destination_).value_or(destination_);
    SetState(State::BackToCart);
  }
}

std::optional<Vec3> Piggy::FindNearestGround(Vec3 point) const {
  return world().service<NavMesh>().findNearest(point, GroundReach, agent_->areaMask);
}

void Piggy::Face(Vec3 point) { SetEulerAngleY(object(), yawOf(point - object().position())); }

bool Piggy::IsWorkDone() const {
  return place_ && place_->GetState() == ResourceState::MapObjectResource::State::Complete;
}

bool Piggy::HasAnimationEnded(const char* state) const {
  // Without an animator nothing would ever end, and the piggy would be stuck in WorkStart or
  // WorkFinish.
  if (!animator_) return true;
  const StateInfo playing = animator_->currentState();
  // The name matters because the animator can still be playing the previous state just after a
  // change, with a time that is already past 1.
  return playing.is(state) && playing.normalizedTime >= 1;
}

void Piggy::PlayWorkStartSoundAfter(float seconds) {
  world().service<DelayedCalls>().call(*this, {this, &Piggy::PlayWorkStartSoundFirst}, seconds);
}

void Piggy::PlayWorkStartSoundFirst() {
  using Group = ItemGroupKind;
  if (!row_) return;
  SoundManager::Instance().PlayOnce(row_->PiggyWorkStartSound);
  const Group group = row_->ItemGroupId;
  // For these groups a second blow follows 1 second after the first, which is 1.46 seconds after
  // the work started.
  if (group == Group::Wood || group == Group::Mineral || group == Group::Parts)
    world().service<DelayedCalls>().call(*this, {this, &Piggy::PlayWorkStartSoundSecond}, SecondBlowSeconds);
}

void Piggy::PlayWorkStartSoundSecond() { SoundManager::Instance().PlayOnce(row_->PiggyWorkStartSound); }

}  // namespace talvora
