/*
 * Carries one reward from its appearance in the scene to its counter. SetState drives it: Born
 * grows into Live, where forces keep the item hovering, and after Pop the fixed steps lead on to
 * Drop and Move. Fly then starts a picture on the UI, whose landing sets Dead. Dead only returns
 * the item to the pool; OnHidden commits and reports, so an interrupted flight ends like a
 * completed one. Items are reused, so Init and OnHidden together must reset what the previous use
 * left behind.
 */
#include "client/ui/home/items/UIMapItem.hpp"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>

#include "client/actions/RewardShares.hpp"
#include "client/events/EventActionTarget.hpp"
#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/masterdata/GoodsTexts.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/widgets/UIEffects.hpp"
#include "client/ui/scenes/IVillage.hpp"
#include "client/ui/scenes/RewardFlights.hpp"
#include "engine/ui/Canvas.hpp"
#include "engine/ui/MakeRect.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora {
namespace {

constexpr float BornSize = 0.3f, GrowingSeconds = 0.5f;
constexpr float StrongestPull = 1000, Lift = 50, Braking = 0.1f;
// Where a building's items hover, in canvas units: the first in front, the others behind it on either side. Items don't
// collide, so they would overlap without these offsets.
constexpr Vec2 RankOffsets[]{{0, 0}, {-44, 16}, {44, 16}};
constexpr float ItemRadius = 10, FrontRadii = 3, FreeSpeed = 5;
constexpr float BobHeight = 5, BobSpeed = 2.6f;

void PlayPulse(Object& picture) {
  constexpr float Largest = 1.7f, SecondsEachWay = 0.15f;
  Sequence swelling(Tween::scaleTo(picture, Vec3(Largest), SecondsEachWay).with(Ease::InSine));
  swelling.then(Tween::scaleTo(picture, Vec3(1), SecondsEachWay).with(Ease::OutSine));
  picture.world().service<Tweens>().play(picture, swelling);
}

// Returns the parent for pictures that fly to a counter. It is directly in front of the counter's screen, so that
// screens further in front cover the pictures and their particles.
Object& FlightLayerFor(const Object& counter) {
  Object& layer = UIManager::Instance().LayerRect(Layer::Main).object();
  const Object* screen = &counter;
  while (screen->parent() && screen->parent() != &layer) screen = screen->parent();
  Object* flights = layer.child("Flights");
  if (!flights) {
    RectTransform& made = makeRect(layer, "Flights");
    made.stretch();
    flights = &made.object();
  }
  // Moving Flights to the back first makes the index below come out right: in Flights, A, B, C,
  // screen B has index 2, and moving Flights there gives A, B, Flights, C.
  flights->setSiblingIndex(0);
  const auto& screens = layer.children();
  flights->setSiblingIndex(static_cast<int>(std::ranges::find(screens, screen) - screens.begin()));
  return *flights;
}

}  // namespace

UIMapItem* UIMapItem::FromPool(Vec3 position) {
  Object* item = InstancePoolManager::Instance().PopOrInstantiateFromResources("UI/Common/UIMapItem", true);
  if (!item) return nullptr;
  item->setPosition(position);
  return item->get<UIMapItem>();
}

void UIMapItem::Init(Object& gravityTarget, const Rewards::Reward& reward, Handler onItemClick,
                     Handler onItemStateChange) {
  state_ = State::None;
  gravityTarget_ = gravityTarget;
  onItemClick_ = std::move(onItemClick);
  onItemStateChange_ = std::move(onItemStateChange);
  ItemBody->stop();
  age_ = 0;
  Look->setActive(true);
  SetInfo(reward);
  SetRank(0);
  SetActionTargetName("UIMapItem");
  // A pooled item still has the rotation and scale of its last use, so both are corrected at once.
  onLateUpdate();
}

void UIMapItem::SetInfo(const Rewards::Reward& reward) {
  reward_ = reward;
  ImageExtension::ChangeSprite(*ImageItem, ExpandMethods::GetSpriteName(reward), false);
  TextAmount->object().setActive(reward.RewardCount > 1);
  TextAmount->setText("x" + std::to_string(reward.RewardCount));
}

void UIMapItem::SetRank(int rank) {
  // Ranks above 2 share the last offset, which keeps the index within RankOffsets. Ranks must not
  // be negative.
  rank_ = std::min(rank, static_cast<int>(std::size(RankOffsets)) - 1);
  if (auto* canvas = object().get<Canvas>()) canvas->setSortingOrder(rank == 0 ? 2 : 1);
}

void UIMapItem::SetActionTargetName(std::string_view name) {
  if (auto* target = object().get<EventActionTarget>()) target->Name = name;
}

void UIMapItem::SetState(State state) {
  if (state == state_) return;
  state_ = state;
  switch (state) {
    case State::Born:
      Grow();
      return Tell();
    case State::Pop:
      PlayBurstEffect();
      Tell();
      return Split();
    case State::Drop:
      Look->setActive(false);
      ItemBody->stop();
      return Tell();
    case State::Move:
      Tell();
      return Fly();
    case State::Dead:
      return ReturnToPool(object());
    default:
      return Tell();
  }
}

void UIMapItem::Tell() {
  const Handler handler = onItemStateChange_;  // the handler may return the item to the pool
  handler(*this);
}

void UIMapItem::Grow() {
  Look->setLocalScale(Vec3(BornSize));
  growth_ = world().service<Tweens>().play(
      object(), Tween::scaleTo(*Look, Vec3(1), GrowingSeconds).with(Ease::OutElastic).then([this] {
        // Pop may have come while the item was still growing, and the state must not fall back to
        // Live.
        if (state_ == State::Born) SetState(State::Live);
      }));
}

void UIMapItem::PlayBurstEffect() {
  UIEffects::Play("Effect/UIeffect/fx_ui_finish", UIManager::Instance().LayerRect(Layer::World).object(),
                  PositionOnScreen());
  SoundManager::Instance().PlayOnce(SoundClip::EffectUiResultIconReaction);
}

void UIMapItem::Split() {
  // The handler called just before may have changed the state or returned the item to the pool, so
  // the state is checked again. Fly does the same.
  if (state_ != State::Pop || reward_.RewardType != RewardType::Item || reward_.RewardCount < 2) return;
  for (const Rewards::Reward& share : SplitIntoShares(reward_)) {
    UIMapItem* piece = FromPool(object().position());
    if (!piece) continue;
    // A piece is its own gravity target, which has no effect because it starts at Drop. Starting
    // there also avoids a second burst and a second split.
    piece->Init(piece->object(), share, onItemClick_, onItemStateChange_);
    // The pieces share the same reservations, and each later commits no more than its own count.
    piece->SetReservations(tokens_);
    piece->SetState(State::Drop);
  }
  state_ = State::None;  // the pieces report their arrival instead
  ReturnToPool(object());
}

void UIMapItem::Fly() {
  if (state_ != State::Move) return;
  RewardFlights& flights = RewardFlights::Instance();
  Object* counter = flights.TargetOf ? flights.TargetOf(reward_.RewardType, reward_.RewardId) : nullptr;
  // Without an active counter no picture flies, but Dead still commits the reservations through
  // OnHidden.
  if (!counter || !counter->isActive()) return SetState(State::Dead);
  Object* picture = UIManager::Instance().PopFromPool(TypeTable::add<UIItem>(), Layer::Main);
  if (!picture) return SetState(State::Dead);
  picture->setParent(&FlightLayerFor(*counter), false);
  picture->setPosition(PositionOnScreen());
  PlayPulse(*picture);
  picture->get<UIItem>()->Init(ExpandMethods::GetSpriteName(reward_), reward_.RewardCount > 1 ? TextAmount->text() : "",
                               RewardFlights::IconSize, RewardFlights::To(*counter),
                               {this, [this, use = object().deactivationCount()] {
                                  // If the item was returned to the pool and reused during the
                                  // flight, its deactivation count has changed, and the late
                                  // landing must not end the new reward.
                                  if (use == object().deactivationCount()) SetState(State::Dead);
                                }});
}

void UIMapItem::onFixedStep() {
  // Each fixed step advances by one state, so a popped item starts its flight on the second step.
  if (state_ == State::Pop) return SetState(State::Drop);
  if (state_ == State::Drop) return SetState(State::Move);
  if (state_ != State::Born && state_ != State::Live) return;
  if (!gravityTarget_) return SetState(State::Dead);
  ApplyHoverForce();
}

// Pulls the item to the place where it hovers. The pull grows with the square of the distance, and the friction with
// the square of the speed.
void UIMapItem::ApplyHoverForce() {
  // Wraps after one full period, about 2.4 seconds, so the sine in HoverPosition goes on without a
  // jump.
  age_ = std::fmod(age_ + Time::FixedStep, glm::two_pi<float>() / BobSpeed);
  const float size = SizeForCameraDistance();
  // An item that is its own target has no place to go to and only rises. At size 1, the lift of
  // 500 and the braking balance at a speed of about 71.
  const bool isAdrift = gravityTarget_.get() == &object();
  Vec3 force = isAdrift ? object().up() * (ItemRadius * size * Lift) : Vec3(0);

  const Vec3 way = isAdrift ? Vec3(0) : HoverPosition(size) - object().position();
  // Within a distance of `size` there is no pull, which also avoids a division by zero. At size 1,
  // a distance of 10 gives a pull of 100, and from about 32 on it stays at 1000.
  if (const float distance = glm::length(way); distance > size)
    force += way / distance * std::min(distance * distance, StrongestPull);
  if (const float speed = glm::length(ItemBody->velocity); speed > FreeSpeed * size)
    force -= ItemBody->velocity * (speed * Braking);
  ItemBody->addForce(force);
}

Vec3 UIMapItem::HoverPosition(float size) const {
  // The phase shift of 2 radians per rank keeps the items from bobbing in step.
  const Vec2 offset = RankOffsets[rank_] + Vec2(0, BobHeight * std::sin(age_ * BobSpeed + 2 * rank_));
  const Vec3 position = gravityTarget_->position() + object().rotation() * Vec3(offset * size, 0);
  const Camera* camera = Camera::main(world());
  // Only the front item is moved towards the camera, by 30 at size 1. The direction can't be
  // normalized if the camera is exactly at the position.
  if (rank_ > 0 || !camera || camera->object().position() == position) return position;
  return position + glm::normalize(camera->object().position() - position) * (ItemRadius * size * FrontRadii);
}

Object& UIMapItem::CopyImage() const { return world().clone(ImageItem->object(), nullptr); }

void UIMapItem::onLateUpdate() {
  const Camera* camera = Camera::main(world());
  if (!camera || !Look->isActiveSelf()) return;
  object().setRotation(camera->object().rotation());
  object().setLocalScale(Vec3(SizeForCameraDistance()));
}

// With a ScaleFactor of 1000, a distance of 1500 gives 1.5. Halfway between the nearest and
// farthest zoom, local scales of 1 and 2 multiply this by 1.5, which makes 2.25. An empty zoom
// range uses LocalScaleMin.
float UIMapItem::SizeForCameraDistance() const {
  const Camera* camera = Camera::main(world());
  const float size = camera ? glm::distance(camera->object().position(), object().position()) / ScaleFactor : 1;
  const IVillage* village = IVillage::Current();
  if (!village) return size;
  const IVillage::Zoom zoom = village->GetZoom();
  const float range = zoom.MaxDistance - zoom.MinDistance;
  return size * lerp(LocalScaleMin, LocalScaleMax, range > 0 ? (zoom.Distance - zoom.MinDistance) / range : 0);
}

Vec3 UIMapItem::PositionOnScreen() const {
  const UIManager& ui = UIManager::Instance();
  const Camera* camera = Camera::main(world());
  return camera ? ui.CameraViewportToWorldPoint(*camera, object().position())
                : ui.LayerRect(Layer::Popup).object().position();
}

void UIMapItem::OnClick() {
  const Handler handler = onItemClick_;
  if (state_ == State::Born || state_ == State::Live) handler(*this);
}

void UIMapItem::OnHidden() {
  // Growth may stop halfway, so the scale is then set back for the next use.
  growth_.cancel();
  Look->setLocalScale(Vec3(1));
  // Relies on the order of the states: from Pop on, the reward counts as collected. An item that
  // is hidden while it still hovers reports nothing.
  if (state_ >= State::Pop) {
    std::int64_t count = reward_.RewardCount;
    // Each reservation is asked for what the earlier ones left: of a reward of 5, if the first
    // commits 3, the second is asked for 2.
    for (const Reservation& token : tokens_) count -= token.Commit(count);
    state_ = State::Dead;
    Tell();
  }
  state_ = State::None;
  onItemClick_ = onItemStateChange_ = nullptr;
  tokens_.clear();
}

}  // namespace talvora
