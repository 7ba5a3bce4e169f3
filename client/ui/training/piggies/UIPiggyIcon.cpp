/*
 * Flies a pooled picture to a target and then calls back. Make places the icon, and one of the two
 * Init methods must follow: piggies bounce first, other sprites start at once. From StartFlight
 * on, each fixed step steers the icon until it arrives or its time runs out. Complete and Cancel
 * both return it to the pool, but only Complete calls back.
 */
#include "client/ui/training/piggies/UIPiggyIcon.hpp"

#include <algorithm>
#include <glm/geometric.hpp>
#include <utility>

#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/masterdata/GoodsTexts.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/widgets/UIEffects.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "engine/flow/Curve.hpp"
#include "engine/flow/Tween.hpp"

namespace talvora {
namespace {

constexpr float KickForce = 200, LandingDistance = 0.1f;  // in the units of `Flight`
constexpr float LongestFlight = 3;                        // seconds
constexpr float BounceHeight = 40, BounceSeconds = 0.5f;
constexpr Ease AnimationCurvePiggyBounce = Ease::OutElastic;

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
  // Icons are reused, so the time of an earlier flight has to be cleared.
  timeElapsed_ = 0;
}

void UIPiggyIcon::Init(std::int32_t piggyId, Vec3 target, Action<> callback) {
  Prepare(ExpandMethods::GetSpriteName(RewardType::Piggy, piggyId), 128, target, std::move(callback));
  // Lifts the icon by the bounce height and lets the tween drop it back to where Make put it. The
  // flight starts from there when the tween ends.
  const Vec3 rest = object().localPosition();
  object().setLocalPosition(rest + Vec3(0, BounceHeight, 0));
  UIEffects::Play("Effect/UIeffect/fx_ui_piggyfinish", PopupLayer(), object().position());
  world().service<Tweens>().play(
      object(), Tween::moveLocalTo(object(), rest, BounceSeconds).with(AnimationCurvePiggyBounce).then([this] {
        StartFlight();
      }));
}

void UIPiggyIcon::Init(const std::string& spriteName, Vec3 target, Action<> callback) {
  Prepare(spriteName, 39, target, std::move(callback));
  StartFlight();
}

void UIPiggyIcon::StartFlight() {
  flight_.Launch(Flight::VectorTo(object(), target_), KickForce);
  isSteered_ = true;
}

void UIPiggyIcon::onFixedStep() {
  // False during the bounce, so that steering doesn't pull against the tween.
  if (!isSteered_) return;
  const Vec2 way = Flight::VectorTo(object(), target_);
  // Stop within one step of the target, or a fast icon would jump over it.
  const bool isThere = glm::length(way) < std::max(LandingDistance, flight_.StepLength());
  // If a step covers 0.5 units, the icon lands from less than 0.5 away instead of 0.1. The time
  // limit ends flights that keep missing the target, so the callback still comes.
  if (isThere || timeElapsed_ > LongestFlight) return Complete();
  flight_.Steer(object(), way, timeElapsed_);
  timeElapsed_ += Time::FixedStep;
}

void UIPiggyIcon::Complete() {
  UIEffects::Play("Effect/UIeffect/fx_ui_finish", PopupLayer(), target_);
  PlayClip(SoundClip::EffectUiGoldGet);
  // Copied because Cancel clears the member. It is called last, when the icon is back in the pool
  // and this method no longer needs its state.
  const Action<> landed = completeCallback_;
  Cancel();
  landed();
}

void UIPiggyIcon::Cancel() {
  isSteered_ = false;
  completeCallback_ = nullptr;
  ReturnToPool(object());
}

}  // namespace talvora
