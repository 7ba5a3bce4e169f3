/*
 * Adds scaling, repeated clicks and the back key to Button. A press runs through two flags:
 * onPointerDown sets isDown_, Release clears it and decides isClick_, and onPointerClick uses up
 * isClick_. The click event must therefore come after the up event. Repeat counts its own clicks,
 * so that letting go doesn't add another one. While enabled, a back button keeps an action
 * registered with BackButtonManager.
 */
#include "client/ui/framework/widgets/ButtonExtension.hpp"

#include <algorithm>
#include <cmath>
#include <utility>

#include "client/ui/framework/core/BackButtonManager.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "engine/input/Input.hpp"
#include "engine/ui/Refusal.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {
namespace {

constexpr float PauseShrinks = 0.8f;

// Push and Pop both use this, so that the action removed matches the one added.
Action<> MakeBackKeyAction(ButtonExtension& button) {
  return Action<>::of<&ButtonExtension::OnBackButtonClick>(&button);
}

}  // namespace

// Taken before any press can change the scale; all later scaling starts from it.
void ButtonExtension::onCreated() { restScale_ = object().localScale(); }

void ButtonExtension::onEnabled() {
  Button::onEnabled();
  if (!IsBackButton) return;
  if (auto* backButtons = BackButtonManager::InstanceOrNull()) backButtons->Push(MakeBackKeyAction(*this), &object());
}

void ButtonExtension::onDisabled() {
  Button::onDisabled();
  ClearRepeat();
  // A button disabled while pressed can't finish its release animation, so it gets its resting
  // scale at once.
  if (std::exchange(isDown_, false)) {
    world().service<Tweens>().cancel(object());
    object().setLocalScale(restScale_);
  }
  if (!IsBackButton) return;
  if (auto* backButtons = BackButtonManager::InstanceOrNull()) backButtons->Pop(MakeBackKeyAction(*this));
}

void ButtonExtension::SetBackButton(bool isBackButton) {
  // An inactive button only stores the flag; onEnabled registers it later.
  if (std::exchange(IsBackButton, isBackButton) == isBackButton || !isActiveAndEnabled()) return;
  BackButtonManager& backButtons = BackButtonManager::Instance();
  if (isBackButton)
    backButtons.Push(MakeBackKeyAction(*this), &object());
  else
    backButtons.Pop(MakeBackKeyAction(*this));
}

bool ButtonExtension::IsRaycastLocationValid(Vec2 screenPoint) const {
  const Image* image = object().get<Image>();
  return !image || image->alphaAt(rect().fromScreen(screenPoint)) > 0;
}

bool ButtonExtension::Accepts(const PointerEvent& event) const {
  if (!ScreenPart::AcceptsTap(object())) return false;
  if (IgnoreTransparentClick && !IsRaycastLocationValid(event.position)) {
    Refusal::log(object(), "its picture is transparent there");
    return false;
  }
  if (!isInteractable()) logDisabled();
  return isInteractable();
}

void ButtonExtension::onPointerDown(PointerEvent& event) {
  if (!Accepts(event)) return;
  isDown_ = true;
  isClick_ = false;
  // Reset before the routine starts, because onPointerClick reads it to tell a short press from a
  // repeated one.
  repeatCount_ = 0;
  if (IsRepeat) repeat_ = start(*this, Repeat());
  Button::onPointerDown(event);
  ScaleTo(UIManager::Instance().ButtonScale);
}

// Releases the button even if a second finger suppresses the click. Otherwise, the button would continue to repeat.
void ButtonExtension::onPointerUp(PointerEvent& event) {
  if (isDown_) Release(ScreenPart::AcceptsTap(object()));
  Button::onPointerUp(event);
}

void ButtonExtension::onPointerExit(PointerEvent& event) {
  Release(false);
  Button::onPointerExit(event);
}

void ButtonExtension::Release(bool mayClick) {
  // Does nothing if the button isn't down. An exit that follows the up event thus leaves isClick_
  // set for the click still to come.
  if (!std::exchange(isDown_, false)) return;
  isClick_ = mayClick;
  ClearRepeat();
  ScaleTo(1);
}

void ButtonExtension::onPointerClick(PointerEvent& event) {
  const bool pressed = std::exchange(isClick_, false);
  // Checks Accepts again, because the button may have been disabled since it was pressed.
  if (pressed && repeatCount_ == 0 && Accepts(event)) Button::onPointerClick(event);
}

Routine ButtonExtension::Repeat() {
  co_await forSeconds(RepeatDelayMax);
  // The pauses shrink by a fifth down to RepeatDelayMin. With the defaults, the first click comes
  // after 0.5 seconds, and the next ones after 0.4, 0.32 and 0.256 more.
  for (float pause = RepeatDelayMax * PauseShrinks; isInteractable();
       pause = std::max(pause * PauseShrinks, RepeatDelayMin)) {
    ++repeatCount_;
    click();
    co_await forSeconds(pause);
  }
}

// If the button is already partly scaled, the animation is proportionally shorter.
void ButtonExtension::ScaleTo(float factor) {
  Tweens& tweens = world().service<Tweens>();
  tweens.cancel(object());
  if (!UseScale) return;
  const UIManager& ui = UIManager::Instance();
  const Vec3 target = restScale_ * Vec3(factor, factor, 1);
  const float swing = restScale_.x * (ui.ButtonScale - 1);
  // The part of the full swing that is left. With a rest scale of 1 and a ButtonScale of 1.1, a
  // release at 1.05 has half the swing to go and takes half the duration. Without a swing the
  // share is 0, and the scale is set directly.
  const float share = swing == 0 ? 0 : std::abs((target.x - object().localScale().x) / swing);
  const float seconds = ui.AnimationCurveButtonScaleDuration * share;
  if (seconds <= 0) return object().setLocalScale(target);
  tweens.play(object(), Tween::scaleTo(object(), target, seconds).with(ui.AnimationCurveButtonScale).inRealTime());
}

}  // namespace talvora
