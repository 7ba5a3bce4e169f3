/*
 * Runs a reward's flight as a small state machine, advanced by onFixedStep. Born launches the
 * picture, Move steers it, Arrival holds it on the target for a moment, and Dead ends it. The
 * target is asked for its place in each step, so the picture follows a counter that moves.
 * Completion is reported from onDisabled alone, which is why a cancelled flight reports it too.
 */
#include "client/ui/framework/rewards/UIItem.hpp"

#include <glm/geometric.hpp>
#include <utility>

#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/ui/framework/widgets/UIEffects.hpp"
#include "engine/app/App.hpp"

namespace talvora {
namespace {

constexpr float Near = 0.2f;                           // flight units
constexpr float LongestMove = 3, RestOnTarget = 0.1f;  // seconds
constexpr float SlowestPush = 150, FastestPush = 250;

}  // namespace

void UIItem::Init(const std::string& iconPath, const std::string& text, float size, Target target,
                  Action<> onComplete) {
  ImageExtension::ChangeSprite(*ImageItem, iconPath, size <= 0);
  if (size > 0) ImageItem->rect().setSize({size, size});
  TextAmount->object().setActive(!text.empty());
  TextAmount->setText(text);
  target_ = std::move(target);
  onComplete_ = std::move(onComplete);
  // Objects are returned to a pool, so nothing of an earlier flight may remain here.
  distanceBefore_ = 0;
  isApproaching_ = false;
  SetState(State::Born);
}

void UIItem::SetState(State state) {
  // LongestMove and RestOnTarget are measured from the start of a state, so each change restarts
  // the clock.
  state_ = state;
  timeElapsed_ = 0;
}

void UIItem::onFixedStep() {
  if (state_ == State::None) return;
  timeElapsed_ += Time::FixedStep;
  const std::optional<Vec3> place = target_ ? target_() : std::nullopt;
  // A hidden target ends the flight at once, without the effect but with the sound.
  if (!place || state_ == State::Dead) return Die(place);
  const Vec2 way = Flight::VectorTo(object(), *place);
  if (state_ == State::Born) {
    flight_.Launch(way, App::current().random().range(SlowestPush, FastestPush));
    return SetState(State::Move);
  }
  // After 3 seconds the flight skips Arrival, and the next step ends it wherever the picture is.
  if (state_ == State::Move) return timeElapsed_ > LongestMove ? SetState(State::Dead) : Steer(way);
  object().setPosition(*place);
  if (timeElapsed_ > RestOnTarget) SetState(State::Dead);
}

void UIItem::Steer(Vec2 way) {
  const float distance = glm::length(way);
  // Arrives when near, or when the distance grows again after shrinking, which means that the
  // picture has flown past. With distances 5, 6, 5.5, 5.6, the growth to 6 is still the launch;
  // 5.5 sets isApproaching_, and 5.6 arrives.
  if (distance < Near || (isApproaching_ && distance > distanceBefore_)) return SetState(State::Arrival);
  if (distanceBefore_ > 0 && distance < distanceBefore_) isApproaching_ = true;
  distanceBefore_ = distance;
  flight_.Steer(object(), way, timeElapsed_);
}

void UIItem::Die(std::optional<Vec3> place) {
  state_ = State::None;
  if (place) UIEffects::Play("Effect/UIeffect/fx_ui_coin_in", *object().parent(), *place);
  SoundManager::Instance().PlayOnce(SoundClip::EffectUiGoldGet);
  ReturnToPool(object());
}

void UIItem::onDisabled() {
  state_ = State::None;
  // Emptied before the call, so a callback that leads back here can't run twice.
  if (const auto complete = std::exchange(onComplete_, nullptr)) complete();
}

}  // namespace talvora
