/*
 * Turns presses on a control into calls to UIToolTip. An Init function stores the placement and a
 * callback that opens one kind of tooltip. A press records its position and schedules ShowToolTip,
 * which runs that callback after the reaction time. Release, exit and disabling lead to Hide,
 * which also cancels a call that is still waiting, so a touch shorter than the reaction time opens
 * nothing.
 */
#include "client/ui/framework/widgets/UIToolTipController.hpp"

#include <algorithm>
#include <utility>

#include "engine/flow/DelayedCalls.hpp"
#include "engine/scene/World.hpp"
#include "engine/ui/widgets/Selectable.hpp"

namespace talvora {
namespace {

constexpr double ReadingSeconds = 2;

}  // namespace

void UIToolTipController::Set(const Placement& place, float reactionTime, Action<const Placement&> show) {
  // place.Position is not kept, because the position comes from the press.
  Pivot = place.Pivot;
  Space = place.Space;
  MinWidth = place.MinWidth;
  MinHeight = place.MinHeight;
  ReactionTime = reactionTime;
  show_ = std::move(show);
}

void UIToolTipController::Init(std::string title, std::string desc, int second, const Placement& place,
                               float reactionTime) {
  // The callback runs after Init has returned, so it owns its strings, and the views passed to
  // ShowToolTip point into them.
  Set(place, reactionTime, {NoOwner, [title = std::move(title), desc = std::move(desc), second](const Placement& at) {
                              UIToolTip::ShowToolTip(title, desc, second, at);
                            }});
}

void UIToolTipController::InitAsItem(std::int32_t itemId, std::int32_t buildingUID, const Placement& place,
                                     float reactionTime) {
  Set(place, reactionTime,
      {NoOwner, [=](const Placement& at) { UIToolTip::ShowItemToolTip(itemId, buildingUID, at); }});
}

void UIToolTipController::InitAsUnit(std::int32_t unitId, std::int32_t level, const Placement& place,
                                     float reactionTime, bool ignoreLock, bool birdCamp) {
  Set(place, reactionTime,
      {NoOwner, [=](const Placement& at) { UIToolTip::ShowUnitToolTip(unitId, level, at, ignoreLock, birdCamp); }});
}

void UIToolTipController::InitAsBabyPiggy(std::int32_t piggyId, const Placement& place, float reactionTime) {
  Set(place, reactionTime, {NoOwner, [=](const Placement& at) { UIToolTip::ShowBabyPiggyToolTip(piggyId, at); }});
}

void UIToolTipController::SetCallback(Action<> down, Action<> up) {
  down_ = std::move(down);
  up_ = std::move(up);
}

void UIToolTipController::ShowToolTip() {
  readAt_ = world().time().now + ReadingSeconds;
  // Built when the tooltip opens, so changes made to the fields after Init still count.
  const Placement place{position_, Pivot, Space, MinWidth, MinHeight};
  if (show_) return show_(place);
  UIToolTip::ShowToolTip(Title, Description, 0, place);
}

void UIToolTipController::onPointerDown(PointerEvent& event) {
  isHeld_ = true;
  position_ = event.position;
  world().service<DelayedCalls>().call(*this, {this, &UIToolTipController::ShowToolTip}, std::max(ReactionTime, 0.0f));
  // Runs at the press itself, without waiting for the tooltip.
  if (down_) down_();
}

// If the touch was a drag or clicked a button, hides the tooltip immediately, so that the player sees the result.
void UIToolTipController::onPointerUp(PointerEvent& event) {
  const auto* button = object().get<Selectable>();
  // A button that is disabled or not interactable did nothing, so its tooltip stays to be read.
  const bool didMore = event.isDragging || (button && button->isActiveAndEnabled() && button->isInteractable());
  // If the tooltip opened at 10.2, readAt_ is 12.2, and a release at 11 hides it 1.2 seconds
  // later.
  Hide(didMore ? 0 : static_cast<float>(readAt_ - world().time().now));
  if (up_) up_();
}

void UIToolTipController::Hide(float seconds) {
  // Cleared so that a pointer exit after the release doesn't cut the reading time short.
  isHeld_ = false;
  world().service<DelayedCalls>().cancelAll(*this);
  UIToolTip::HideToolTip(seconds);
}

void UIToolTipController::onDisabled() {
  // Without this condition, disabling an idle control would hide a tooltip that another control
  // had opened.
  if (isHeld_ || world().time().now < readAt_) Hide();
}

}  // namespace talvora
