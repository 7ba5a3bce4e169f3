#include "client/ui/training/piggies/UIPiggyIcon.hpp"

#include <cmath>
#include <utility>

#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/masterdata/GoodsTexts.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/widgets/UIEffects.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "engine/app/App.hpp"
#include "engine/flow/Curve.hpp"
#include "engine/flow/Tween.hpp"
#include "engine/ui/UiSystem.hpp"

namespace talvora {
namespace {

// The flight is reckoned on a screen that is ten units high, for a mass of 1.
float PixelsPerFlightUnit() { return UiSystem::current().screen().y / 10; }
constexpr float KickForce = 200, SteeringForce = 50, PullForce = 10, LandingDistance = 0.1f;
constexpr float FullSteeringAfter = 2, LongestFlight = 3;  // seconds
constexpr float BounceHeight = 40, BounceSeconds = 0.5f;
constexpr Ease AnimationCurvePiggyBounce = Ease::OutElastic;

Vec2 Rotated(Vec2 vector, float radians) {
  return vector * std::cos(radians) + Vec2(-vector.y, vector.x) * std::sin(radians);
}

Object& PopupLayer() { return UIManager::Instance().LayerRect(Layer::Popup).object(); }

}  // namespace

UIPiggyIcon* UIPiggyIcon::Make(Vec3 start) {
  Object* icon = UIManager::Instance().PopFromPool(TypeTable::add<UIPiggyIcon>());
  if (!icon) return nullptr;
  icon->setPosition(start);
  return icon->get<UIPiggyIcon>();
}

void UIPiggyIcon::Prepare(const std::string& spriteName, float size, Vec3 target, Action<> callback) {
  SetSprite(*ImageItem, spriteName);
  ImageItem->rect().setSize({size, size});
  target_ = target;
  completeCallback_ = std::move(callback);
  timeElapsed_ = 0;
}

void UIPiggyIcon::Init(std::int32_t piggyId, Vec3 target, Action<> callback) {
  Prepare(ExpandMethods::GetSpriteName(RewardType::Piggy, piggyId), 128, target, std::move(callback));
  const Vec3 rest = object().localPosition();
  object().setLocalPosition(rest + Vec3(0, BounceHeight, 0));
  UIEffects::Play("Effect/UIeffect/fx_ui_piggyfinish", PopupLayer(), object().position());
  world().service<Tweens>().play(
      object(),
      Tween::moveLocalTo(object(), rest, BounceSeconds).with(AnimationCurvePiggyBounce).then([this] { Kick(); }));
}

void UIPiggyIcon::Init(const std::string& spriteName, Vec3 target, Action<> callback) {
  Prepare(spriteName, 39, target, std::move(callback));
  Kick();
}

Vec2 UIPiggyIcon::WayLeft() const { return Vec2(target_ - object().position()) / PixelsPerFlightUnit(); }

// At least sideways, and at most straight away from the target.
void UIPiggyIcon::Kick() {
  const Vec2 way = WayLeft();
  const float angle = std::atan2(way.y, way.x) + glm::radians(App::current().random().range(90.0f, 270.0f));
  velocity_ = Rotated({KickForce * Time::FixedStep, 0}, angle);
  isSteered_ = true;
}

void UIPiggyIcon::onFixedStep() {
  if (!isSteered_) return;
  const Vec2 way = WayLeft();
  const float distance = glm::length(way), step = glm::length(velocity_) * Time::FixedStep;
  // A fast icon would jump over a target that is smaller than its step.
  if (distance < std::max(LandingDistance, step) || timeElapsed_ > LongestFlight) return Complete();

  const float offCourse = std::atan2(way.x * velocity_.y - way.y * velocity_.x, glm::dot(way, velocity_));
  const float share = std::min(timeElapsed_ / FullSteeringAfter, 1.0f);
  const Vec2 steer = (velocity_ - Rotated(velocity_, offCourse * share)) * SteeringForce;
  velocity_ += (steer + way / distance * (PullForce * timeElapsed_)) * Time::FixedStep;
  object().setPosition(object().position() + Vec3(velocity_ * (Time::FixedStep * PixelsPerFlightUnit()), 0));
  timeElapsed_ += Time::FixedStep;
}

void UIPiggyIcon::Complete() {
  UIEffects::Play("Effect/UIeffect/fx_ui_finish", PopupLayer(), target_);
  PlayClip(SoundClip::EffectUiGoldGet);
  const Action<> landed = completeCallback_;
  Cancel();
  landed();
}

void UIPiggyIcon::Cancel() {
  isSteered_ = false;
  completeCallback_ = nullptr;
  InstancePoolManager::Instance().Return(object());
}

}  // namespace talvora
