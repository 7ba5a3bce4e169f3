#include "client/ui/framework/rewards/UIItem.hpp"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>
#include <utility>

#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/widgets/UIEffects.hpp"
#include "engine/app/App.hpp"
#include "engine/ui/UiSystem.hpp"

namespace talvora {
namespace {

// The flight is reckoned on a screen that is ten units high, whatever its pixels are.
constexpr float UnitsPerScreen = 10;
constexpr float Mass = 1, Near = 0.2f;
constexpr float LongestMove = 3, RestOnTarget = 0.1f;  // seconds
constexpr float SlowestPush = 150, FastestPush = 250;
constexpr float Steering = 100, Pull = 20, FullSteeringAfter = 2;

float PixelsPerUnit() { return UiSystem::current().screen().y / UnitsPerScreen; }

Vec2 Turned(Vec2 vector, float degrees) {
  const float angle = glm::radians(degrees), sine = std::sin(angle), cosine = std::cos(angle);
  return {vector.x * cosine - vector.y * sine, vector.x * sine + vector.y * cosine};
}

}  // namespace

void UIItem::Init(const std::string& iconPath, const std::string& text, float size, Target target,
                  Action<> onComplete) {
  ImageExtension::ChangeSprite(*ImageItem, iconPath, size <= 0);
  if (size > 0) ImageItem->rect().setSize({size, size});
  TextAmount->object().setActive(!text.empty());
  TextAmount->setText(text);
  target_ = std::move(target);
  onComplete_ = std::move(onComplete);
  velocity_ = Vec2(0);
  distanceBefore_ = 0;
  isApproaching_ = false;
  SetState(State::Born);
}

void UIItem::SetState(State state) {
  state_ = state;
  timeElapsed_ = 0;
}

void UIItem::onFixedStep() {
  if (state_ == State::None) return;
  timeElapsed_ += Time::FixedStep;
  const std::optional<Vec3> place = target_ ? target_() : std::nullopt;
  if (!place || state_ == State::Dead) return Die(place);
  const Vec2 way = Vec2(*place - object().position()) / PixelsPerUnit();
  if (state_ == State::Born) return Launch(way);
  if (state_ == State::Move) return timeElapsed_ > LongestMove ? SetState(State::Dead) : Steer(way);
  object().setPosition(*place);
  if (timeElapsed_ > RestOnTarget) SetState(State::Dead);
}

// Away from the target, more or less.
void UIItem::Launch(Vec2 way) {
  Random& random = App::current().random();
  const Vec2 forward = glm::length(way) > 0 ? glm::normalize(way) : Vec2(0, 1);
  velocity_ =
      Turned(forward, random.range(90.0f, 270.0f)) * (random.range(SlowestPush, FastestPush) * Time::FixedStep / Mass);
  SetState(State::Move);
}

void UIItem::Steer(Vec2 way) {
  const float distance = glm::length(way);
  if (distance < Near || (isApproaching_ && distance > distanceBefore_)) return SetState(State::Arrival);
  if (distanceBefore_ > 0 && distance < distanceBefore_) isApproaching_ = true;
  distanceBefore_ = distance;

  // The force turns the velocity towards the target, harder from moment to moment.
  const float side = way.x * velocity_.y - way.y * velocity_.x;
  const float angle = glm::degrees(std::atan2(side, glm::dot(way, velocity_)));
  const float share = timeElapsed_ < FullSteeringAfter ? timeElapsed_ * 0.5f : 1;
  const Vec2 away = Turned(velocity_, angle * share);
  const Vec2 force = (velocity_ - away) * Steering + way / distance * (Pull * timeElapsed_);
  velocity_ += force * (Time::FixedStep / Mass);
  object().setPosition(object().position() + Vec3(velocity_ * (Time::FixedStep * PixelsPerUnit()), 0));
}

void UIItem::Die(std::optional<Vec3> place) {
  state_ = State::None;
  UIManager& ui = UIManager::Instance();
  if (place) UIEffects::Play("Effect/UIeffect/fx_ui_coin_in", ui.LayerRect(UIManager::Layer::Popup).object(), *place);
  SoundManager::Instance().PlayOnce(SoundClip::EffectUiGoldGet);
  InstancePoolManager::Instance().Return(object());
}

void UIItem::onDisabled() {
  state_ = State::None;
  if (const auto complete = std::exchange(onComplete_, nullptr)) complete();
}

}  // namespace talvora
