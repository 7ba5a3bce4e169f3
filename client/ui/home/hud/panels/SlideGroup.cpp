/*
 * Separates whether the part is wanted (isAway_) from whether it is currently off the screen
 * (IsHide), so that an unwanted part can appear for a gain and slide away HideDelay after the gain
 * has arrived.
 */
#include "client/ui/home/hud/panels/SlideGroup.hpp"

#include "engine/anim/Animator.hpp"
#include "engine/flow/DelayedCalls.hpp"
#include "engine/scene/World.hpp"
#include "engine/ui/RectTransform.hpp"

namespace talvora {

void SlideGroup::Show() {
  isAway_ = false;
  SetHidden(false);
}

void SlideGroup::Hide(bool isGainPending) {
  isAway_ = true;
  if (!isGainPending) SetHidden(true);
}

void SlideGroup::ShowDuringGain(bool isPending) {
  if (!isAway_) return;
  if (isPending) return SetHidden(false);
  if (!IsHide) world().service<DelayedCalls>().call(*this, "Leave", HideDelay);
}

void SlideGroup::SetHidden(bool isHidden) {
  // A Leave left over from an earlier gain would otherwise hide a part that has just been shown
  // again.
  world().service<DelayedCalls>().cancel(*this, "Leave");
  IsHide = isHidden;
  if (auto* animator = object().get<Animator>()) animator->setBool("isHide", isHidden);
}

void SlideGroup::onEnabled() {
  SetHidden(isAway_);
  Out = IsHide ? 1 : 0;
  onFieldSet();
  if (auto* animator = object().get<Animator>()) animator->play(IsHide ? "Hidden" : "Shown");
}

void SlideGroup::onFieldSet() {
  RectTransform* rect = rectOf(object());
  if (rect && Vec2(rect->anchoredPosition()) != Way * Out) rect->setAnchoredPosition(Way * Out);
}

}  // namespace talvora
