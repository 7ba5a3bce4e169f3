/*
 * Controls the player's cart: it turns a tapped place into a route, drives along it and shows the
 * matching animation, sound and effects. Requests such as Stop(), Park() or Disappear() pass
 * through SetState(), which starts what belongs to each state. While driving, onUpdate() follows
 * the route, plans again if the cart loses it, and stops and informs the waiting caller on
 * arrival. Stops and jumps can report the position to the game data. The speed boost runs beside
 * the states and is matched to the player's buff every frame.
 */
#include "client/carts/Cart.hpp"

#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/fx/effects/Effect.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/state/GameDataManager.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/scenes/IWorldMap.hpp"
#include "client/world/stage/IMapGroup.hpp"
#include "client/world/stage/MapCameraControlManager.hpp"
#include "client/world/stage/MapNames.hpp"
#include "client/world/stage/MapStage.hpp"
#include "engine/anim/Animator.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/ui/Refusal.hpp"

namespace talvora {
namespace {

// The cart looks for drivable ground within RimReach of a tapped point. If it finds none, it searches again within
// TapReach. If a cloud hides the point, the second search starts at the nearest visible point.
constexpr float TapReach = 100, RimReach = 30;

// Stored as a service of the world, so Instance() gives the cart that was last registered in the
// current world.
struct RegisteredCart {
  Ref<Cart> cart;
};

// Returns the boosted speed as a percentage of the normal speed, or 0 without a speed buff.
std::int32_t BoostedSpeedPercent() { return Self().GetBuffValue01(BuffType::CartSpeed); }

void PlayLiftSound() { SoundManager::Instance().PlayOnce(SoundClip::EffectBuildingCartparkWarp); }

}  // namespace

Cart* Cart::Instance() { return World::current().service<RegisteredCart>().cart.get(); }

void Cart::Init(std::int32_t id, Location location) {
  const auto row = CartRows().GetCart(id);
  // An unknown id leaves the cart unregistered and without a model.
  if (!row) return;
  id_ = id;
  speed_ = row->Speed;
  sight_ = row->Sight;
  SetUpModel(*row, MapTags::Cart, location == Location::World ? row->SizeInFieldMap : row->SizeInMyVillage, speed_);
  world().service<RegisteredCart>().cart = this;
  IPlayerCart::SetProvider(*this);
  // Must follow the lines above, because the boosted speed is computed from speed_.
  BoostOn();
}

void Cart::Free() {
  ReturnToPool(boostEffect_);
  object().setActive(false);
}

void Cart::SetBattleMode() {
  // Stops while the cart is still active, and reports the position only outside dungeons.
  Stop(!Maps().IsCurrentMapDungeon());
  display_.ShowMainDisplay();  // even if the cart is out of view
  object().setActive(false);
}

// Narrows the base class's answer: a cart that isn't driving has no destination here. OnJumped()
// calls the base version directly to get around this.
std::optional<Vec3> Cart::GetDestination() const { return IsDriving() ? CartBase::GetDestination() : std::nullopt; }

void Cart::SetPositionOnTerrain(bool positionUpdate) {
  if (CartBase::SetPositionOnTerrain() && positionUpdate) ReportPosition();
}

void Cart::Stop(bool positionUpdate) {
  // The cart halts before the report, so the position sent is the one where it rests.
  SetState(State::Idle);
  if (positionUpdate) ReportPosition();
  if (destinationMark_) destinationMark_->Stop();
}

void Cart::ReportPosition() {
  const MapState::MapInfoManager& maps = Maps();
  GameDataManager::Instance().RequestCartPositionUpdate(maps.GetCurrentMapId(), maps.GetCurrentCartId(), GetPosition(),
                                                        false);
}

// An empty result means either no ground within reach or no route to it; callers treat both alike.
std::vector<Vec3> Cart::FindRouteNear(Vec3 place, float reach) const {
  const auto ground = FindNearestGround(place, reach);
  return ground ? FindRoute(*ground) : std::vector<Vec3>();
}

bool Cart::Move(Vec3 destination) {
  if (IsRisingOrSinking()) {
    Refusal::log(object(), "the cart is rising or sinking");
    return false;
  }
  // The short reach comes first so that the cart stays close to the tap. For a tap 60 away from
  // the nearest ground, the search within 30 fails and the one within 100 can succeed.
  std::vector<Vec3> route = FindRouteNear(destination, RimReach);
  if (route.empty()) {
    const IWorldMap* map = IWorldMap::Current();
    route = FindRouteNear(map ? map->FindPointInFrontOfClouds(destination) : destination, TapReach);
  }
  if (route.empty()) {
    // A failed request also ends a drive that was already under way.
    Stop(true);
    Popups::ShowAlertMessage(TextOf("POPUP_MESSAGE_CART_CANNOT_MOVE_AREA"));
    return false;
  }
  Move(std::move(route));
  return true;
}

void Cart::Move(float normalizedX, float normalizedZ) {
  const Vec3 place = Vec3(normalizedX, 0, normalizedZ) * MapStage::Instance().Size;
  const auto hit = RaycastDown(place);
  const std::string_view tag = hit ? std::string_view(hit->collider->object().tag) : "";
  // A hit on terrain or on a monster group's range supplies the real ground height. For other
  // hits, or none, the point at height 0 is used and Move() looks for ground near it.
  Move(tag == MapTags::Terrain || tag == MapTags::MonsterGroupRange ? hit->point : place);
}

void Cart::MoveBeside(Vec3 thing) {
  constexpr float Berth = 12;  // distance from `thing` at which the cart stops
  const auto findCamp = [](Vec3 point) {
    const auto hit = RaycastDown(point);
    return hit ? hit->collider->object().getInParents<IMapGroup>() : nullptr;
  };
  // Starts with the point 12 away from the thing on the side that faces the cart. If that point
  // lies in a camp but the thing doesn't, it is mirrored: with the thing at 100 and the point at
  // 112, the other side is 2 * 100 - 112 = 88.
  Vec3 beside = thing + fromEuler({0, yawOf(GetPosition() - thing), 0}) * Forward * Berth;
  if (const IMapGroup* camp = findCamp(thing))
    beside = camp->GetEdgePoint(GetPosition());  // monsters and cages block the way to its centre
  else if (findCamp(beside))
    beside = 2.0f * thing - beside;  // the other side isn't in the camp
  // If the chosen point can't be reached, the cart heads for the thing itself, and Move() may then
  // search with the wider reach.
  Move(FindRouteNear(beside, RimReach).empty() ? thing : beside);
}

void Cart::SetState(State state) {
  // Without a route there is nothing to drive along, so the request is dropped and the current
  // state stays.
  if (state == State::Move && !GetPartialDestination()) return;
  // Selecting only plays an animation, so state_ keeps what the cart was doing.
  if (state != State::Select) state_ = state;
  switch (state) {
    case State::Appear:
      Stand();
      // Once the cart has risen, Stop(false) takes it from Appear to Idle without a report.
      RiseFromGround({this, [this] { Stop(false); }});
      return PlayLiftSound();
    case State::Disappear:
      return Leave();
    case State::Idle:
      Stand();
      return ReturnToPool(boostEffect_);
    case State::Move:
      SetAnimatorBool("Park", false);
      Drive();
      // Idle returned the effect to the pool but left the boost flag on, so each new drive has to
      // show it again.
      if (isBoostOn_) ShowBoostEffect();
      return ShowDestinationMark();
    case State::Park:
      return SetAnimatorBool("Park", true);
    case State::Select:
      SetAnimatorBool("Select", true);
      return SetAnimatorBool("Park", false);
  }
}

// Clears both flags, since the cart may come here from a parked or a selected pose.
void Cart::Stand() {
  Halt();
  SetAnimatorBool("Park", false);
  SetAnimatorBool("Select", false);
}

void Cart::SetAnimatorBool(const char* name, bool value) {
  if (animator_) animator_->setBool(name, value);
}

void Cart::Disappear(Action<> onGone) {
  Stop(false);
  // Must be stored before the state changes, because that starts the sinking that calls it at the
  // end.
  disappearCallback_ = std::move(onGone);
  SetState(State::Disappear);
}

void Cart::Leave() {
  Stand();
  UIManager& ui = UIManager::Instance();
  // Close the minimap before Suspend(), because closing it calls Resume().
  if (ui.IsUiActive("UIMinimap")) ui.DeactivateUI("UIMinimap");
  display_.Suspend();
  PlayLiftSound();
  // `blocked` isn't read; capturing it keeps it alive as long as the action. The exchange empties
  // the callback before calling it, so it runs once and may set a new one.
  SinkIntoGround({this, [this, blocked = ui.BlockTouches()] { std::exchange(disappearCallback_, nullptr)(); }});
}

void Cart::Park() {
  // A hidden cart, such as during a battle, ignores the request.
  if (object().isActive()) SetState(State::Park);
}

void Cart::Select() {
  if (object().isActive()) SetState(State::Select);
}

void Cart::ShowDestinationMark() {
  // The mark is fetched once and then reused for later drives.
  if (!destinationMark_) {
    Object* mark = InstancePoolManager::Instance().PopOrInstantiateFromResources("Effect/Map/CartDestination", false);
    destinationMark_ = mark ? mark->get<Effect>() : nullptr;
  }
  if (!destinationMark_) return;
  destinationMark_->Stop();
  // Needs a driving cart, because GetDestination() is empty otherwise; SetState() therefore calls
  // Drive() first.
  destinationMark_->object().setPosition(*GetDestination());
  destinationMark_->Play();
}

void Cart::BoostOn() {
  const std::int32_t percent = BoostedSpeedPercent();
  if (percent == 0) return;
  isBoostOn_ = true;
  // A speed of 8 with a buff value of 150 gives 8 * 150 / 100 = 12.
  GetAgent().speed = speed_ * static_cast<float>(percent) / 100;
  ShowBoostEffect();
}

void Cart::BoostOff() {
  isBoostOn_ = false;
  GetAgent().speed = speed_;
  ReturnToPool(boostEffect_);
}

void Cart::ShowBoostEffect() {
  // Both BoostOn() and the start of a drive come here, so an effect that is already attached is
  // kept instead of stacking a second one.
  if (boostEffect_) return;
  boostEffect_ = InstancePoolManager::Instance().PopOrInstantiateFromResources("Effect/Map/fx_cart_speedup_01", true);
  if (!boostEffect_) return;
  boostEffect_->setParent(&object(), false);
  boostEffect_->setLocalPosition(Vec3(0));
}

void Cart::OnJumped() {
  ReportPosition();
  MoveCameraTo(CartBase::GetDestination().value_or(GetPosition()));  // the destination may be out of view
}

void Cart::MoveCameraTo(Vec3 place) const {
  MapCameraControlManager::Instance().SetTarget(MapCameraControlManager::Target::FreeMove, nullptr, place);
}

void Cart::onUpdate() {
  if (!Maps().IsMapMyVillage()) display_.UpdateCartPosition(GetPosition());
  // The start and end of the buff are noticed by comparing it with the flag each frame.
  if (isBoostOn_ != (BoostedSpeedPercent() != 0)) isBoostOn_ ? BoostOff() : BoostOn();
  if (animator_) {
    const StateInfo playing = animator_->currentState();
    // Clears the flag after the animation has played through once, so that it can end.
    if (playing.is("Base Layer.Select") && playing.normalizedTime >= 1) animator_->setBool("Select", false);
  }
  if (!IsDriving()) return;

  const PathFollower::Progress progress = FollowRoute();
  if (progress == PathFollower::Progress::Lost) {
    // Plans a new route to the same destination; if there is none, Move() stops the cart and tells
    // the player.
    Move(*GetDestination());
  } else if (progress == PathFollower::Progress::Arrived) {
    Stop(true);
    // Called after the stop and with the field already emptied, so the callback can start another
    // drive and leave a new callback.
    std::exchange(stopCallback_, nullptr)();
  }
}

}  // namespace talvora
