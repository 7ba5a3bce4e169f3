/*
 * Turns a model into a drivable cart and moves it along a route of points, one leg at a time.
 * SetUpModel comes first, because it creates the agent that driving depends on. Move stores the
 * route and calls the subclass's EnterMove, which leads to Drive; the subclass then polls
 * FollowRoute each frame. At a warp on the route, JumpTo stops and teleports the cart, and
 * OnTouchWarp starts the next leg. Rising and sinking are separate from this: they shift only the
 * model child.
 */
#include "client/carts/CartBase.hpp"

#include <algorithm>

#include "client/carts/RouteSearch.hpp"
#include "client/carts/Warp.hpp"
#include "client/foundation/helpers/ObjectExtension.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/ui/scenes/CartModel.hpp"
#include "engine/anim/Animator.hpp"
#include "engine/flow/DelayedCalls.hpp"
#include "engine/physics/Body.hpp"
#include "engine/scene/World.hpp"

namespace talvora {
namespace {

constexpr float TerrainSnapRadius = 5;
constexpr float LiftDepth = 50, LiftSeconds = 2, ShadowDelay = 1;
constexpr int CartPriority = 10;  // piggies give way to carts

// The capsule stands on the object's origin and covers the wider horizontal side. A box of 4 x 3 x
// 6 gets radius 3, height 6 (at least twice the radius) and a centre 3 above the origin.
void ConvertToCapsule(Collider& collider) {
  collider.shape = ColliderShape::Capsule;
  collider.radius = std::max(collider.size.x, collider.size.z) / 2;
  collider.height = std::max(collider.size.y, 2 * collider.radius);
  collider.centre = Up * (collider.height / 2);
}

}  // namespace

void CartBase::SetUpModel(const CartRow& row, std::string_view tag, float size, float speed) {
  Object& cart = object();
  cart.tag = tag;
  cart.setLocalScale(Vec3(size));
  driverScale_ = row.DriverScale;
  model_ = cart.child("Model");
  animator_ = cart.getInChildren<Animator>(true);
  ShowShadow(true);

  Collider& capsule = cart.getOrAdd<Collider>();
  ConvertToCapsule(capsule);
  cart.getOrAdd<Body>().isKinematic = true;  // triggers only detect objects with a Body

  agent_ = cart.getOrAdd<NavAgent>();
  agent_->speed = speed;
  agent_->acceleration = row.Acceleration;
  agent_->angularSpeed = row.AngularSpeed;
  agent_->radius = capsule.radius;
  agent_->height = capsule.height;
  agent_->stoppingDistance = 1;
  agent_->avoidancePriority = CartPriority;
  // Leaves the agent disabled until Drive starts it.
  Halt();
}

// The agent stores unscaled sizes, so radius 3 at scale 2 gives 6. Before SetUpModel there is no
// agent, and the result is 0.
float CartBase::GetRadius() const { return agent_ ? agent_->radius * object().localScale().x : 0; }
float CartBase::GetHeight() const { return agent_ ? agent_->height * object().localScale().y : 0; }

void CartBase::SetPosition(Vec3 position) {
  // The agent moves the cart itself if it can. Without an agent, or if the warp fails, the object
  // is placed directly.
  if (!agent_ || !agent_->warp(position)) object().setPosition(position);
}

std::optional<Vec3> CartBase::FindNearestGround(Vec3 position, float radius) const {
  return agent_ ? world().service<NavMesh>().findNearest(position, radius, agent_->areaMask) : std::nullopt;
}

bool CartBase::SetPositionOnTerrain() {
  const auto ground = FindNearestGround(GetPosition(), TerrainSnapRadius);
  if (ground) object().setPosition(*ground);
  return ground.has_value();
}

void CartBase::LookAt(Vec3 position) { SetEulerAngleY(object(), yawOf(position - GetPosition())); }

void CartBase::RideDriver(std::string_view driverName) {
  CartModel* model = object().get<CartModel>();
  Object* driver = model ? model->RideDriver(driverName, driverScale_) : nullptr;
  // Taps and triggers use the cart's collider, not the driver's.
  if (Collider* box = driver ? driver->get<Collider>() : nullptr) box->setEnabled(false);
}

std::vector<Vec3> CartBase::FindRoute(Vec3 position) const {
  if (!agent_) return {};
  const Vec3 start = FindNearestGround(GetPosition(), TerrainSnapRadius).value_or(GetPosition());
  const auto through = [&](std::vector<Warp*> warps) {
    return RouteSearch(world().service<NavMesh>(), agent_->areaMask, std::move(warps), position).FindRoute(start);
  };
  // If there is no route through active warps, search again with the inactive ones. The cart then stops at the first
  // inactive warp.
  std::vector<Warp*> awake = Warp::FindAll(world());
  // The count tells whether the second search could differ from the first; without inactive warps
  // it would only repeat it.
  const bool doesAnySleep = std::erase_if(awake, [](const Warp* warp) { return !warp->IsActivate; }) > 0;
  const std::vector<Vec3> route = through(std::move(awake));
  return route.empty() && doesAnySleep ? through(Warp::FindAll(world())) : route;
}

void CartBase::Move(std::vector<Vec3> destinationList) {
  route_ = std::move(destinationList);
  leg_ = 0;
  // A jump left over from the previous route would make the next touch of that warp skip the first
  // leg of this one.
  jumpsTo_ = {};
  Resume();
}

void CartBase::MoveToNextPartialDestination() {
  // Keeps leg_ a valid index: with three points it goes from 0 to 2 and stays there.
  if (IsOnLastLeg()) return;
  ++leg_;
  EnterMove();
}

void CartBase::Resume() {
  if (leg_ < route_.size()) EnterMove();
}

std::optional<Vec3> CartBase::GetPartialDestination() const {
  return route_.empty() ? std::nullopt : std::optional(route_[leg_]);
}

std::optional<Vec3> CartBase::GetDestination() const {
  return route_.empty() ? std::nullopt : std::optional(route_.back());
}

void CartBase::Drive() {
  if (animator_) animator_->setBool("Move", true);
  if (!agent_) return;
  // PathFollower::Follow turns avoidance off when the agent is stuck, so each leg turns it on
  // again.
  agent_->avoidsOthers = true;
  PathFollower::Start(*agent_, route_[leg_]);
}

void CartBase::Halt() {
  if (animator_) animator_->setBool("Move", false);
  if (agent_) PathFollower::Halt(*agent_);
}

PathFollower::Progress CartBase::FollowRoute() {
  using Progress = PathFollower::Progress;
  const Progress progress = PathFollower::Follow(*agent_, route_[leg_]);
  // Only the final goal may count as reached while something blocks it. A warp has to be reached
  // itself, or the cart couldn't go through.
  if (IsOnLastLeg()) return progress == Progress::UnderWay && IsGoalBlocked() ? Progress::Arrived : progress;
  if (progress != Progress::Arrived) return progress;
  // A cart that started inside a warp may arrive before the warp detects the contact. In that case, teleport the cart
  // now.
  for (const Warp* warp : Warp::FindAll(world())) {
    if (warp->TransportIfOnRoute(*this)) return Progress::UnderWay;
  }
  return Progress::Arrived;
}

// True if the cart is stuck close to its goal, for example because a monster stands there.
bool CartBase::IsGoalBlocked() const {
  constexpr float Nearby = 10;
  // Requires a complete path, because an incomplete one can have a short remaining distance and
  // still end far from the goal.
  return agent_->pathStatus() == NavPathStatus::Complete && agent_->remainingDistance() < Nearby &&
         PathFollower::IsStuck(*agent_);
}

bool CartBase::IsHeadingInto(const Warp& warp) const {
  // Exact comparison works because RouteSearch copies the warp's position into the route
  // unchanged. A warp that moves after planning no longer matches.
  return IsDriving() && !IsOnLastLeg() && route_[leg_] == warp.object().position();
}

void CartBase::JumpTo(const Warp& exit) {
  // Drop the route unless it leads through this warp.
  const bool isRouted = exit.PairWarp() && IsHeadingInto(*exit.PairWarp());
  // Must follow the isRouted check, which is true only while the cart is driving. leg_ still
  // points at the entry warp here; OnTouchWarp advances it.
  EnterIdle();
  if (!isRouted) route_.clear();
  // Set before the cart moves, so that the contact with the exit is recognised however soon it is
  // reported.
  jumpsTo_ = exit.handle();
  SetPosition(exit.object().position());
  SetPositionOnTerrain();
  OnJumped();
}

void CartBase::OnTouchWarp(const Warp& warp) {
  if (jumpsTo_ != warp.handle()) return;
  // Reset first, so that touching the same warp again doesn't skip another leg. If JumpTo dropped
  // the route, the next call does nothing and the cart stays idle.
  jumpsTo_ = {};
  MoveToNextPartialDestination();
}

void CartBase::HideBelowGround() {
  if (model_) model_->setPosition(GetPosition() - Up * LiftDepth);
  ShowShadow(false);
}

void CartBase::RiseFromGround(Action<> onUp) {
  HideBelowGround();
  AnimateHeight("Effect/Map/fx_cart_worldmove_in", 0, Ease::OutBack, std::move(onUp));
  // Schedule this after AnimateHeight, which cancels the cart's delayed calls. The shadow returns
  // halfway through the two-second rise.
  world().service<DelayedCalls>().call(*this, {this, [this] { ShowShadow(true); }}, ShadowDelay);
}

void CartBase::SinkIntoGround(Action<> onGone) {
  AnimateHeight("Effect/Map/fx_cart_worldmove_out", -LiftDepth, Ease::InBack, std::move(onGone));
}

void CartBase::AnimateHeight(std::string_view effectPath, float toHeight, Ease ease, Action<> onEnd) {
  lift_.cancel();
  // Otherwise a cart that sinks within a second of starting to rise would get its shadow back
  // while going down.
  world().service<DelayedCalls>().cancelAll(*this);
  if (liftEffect_) liftEffect_->destroy();
  // Without a model there is nothing to animate, but callers still rely on the callback to go on
  // to their next state.
  if (!model_) return onEnd();

  ShowShadow(false);
  liftEffect_ = InstancePoolManager::Instance().PopOrInstantiateFromResources(effectPath, false);
  if (liftEffect_) {
    liftEffect_->setParent(&object());
    liftEffect_->setPosition(GetPosition());
    liftEffect_->setActive(true);
  }
  const auto end = [this, onEnd] {
    // Before onEnd, which may start another lift; its new effect would otherwise be destroyed
    // here.
    if (liftEffect_) liftEffect_->destroy();
    onEnd();
  };
  // Converts a world height to the model's local space: -50 at a cart scale of 2 becomes -25.
  const Vec3 to = Up * (toHeight / object().localScale().y);
  lift_ = world().service<Tweens>().play(object(), Tween::moveLocalTo(*model_, to, LiftSeconds).with(ease).then(end));
}

void CartBase::ShowShadow(bool isShown) {
  if (Object* shadow = object().child("Shadow")) shadow->setActive(isShown);
}

}  // namespace talvora
