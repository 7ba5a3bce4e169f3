/*
 * Lets the player choose between sun and moon, and draws one at random if the time runs out.
 * EndAnimaition starts the countdown that onUpdate displays; TimeOut then draws a side, and
 * SelectButton plays it through UIGamble. Reaching 0 changes no state by itself, so TimeOut has to
 * be called separately, before SelectButton.
 */
#include "client/ui/commerce/gamble/EventGambleUI.hpp"

#include <algorithm>

#include "client/foundation/helpers/ExpandMethods.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/state/player/PlayerState.hpp"
#include "engine/app/App.hpp"

namespace talvora {

void EventGambleUI::OnShown() {
  uiGamble_ = object().getInParents<UIGamble>();
  animationState_ = State::WAIT;
  SunDim->setActive(false);
  MoonDim->setActive(false);
  timeOutText->setText("");
}

void EventGambleUI::EndAnimaition() {
  animationState_ = State::END_ANIMATION;
  endAnimaitionTime_ = Timer::Now();
}

void EventGambleUI::onUpdate() {
  constexpr std::int64_t SecondsToChoose = 5;
  if (animationState_ != State::END_ANIMATION) return;
  // Two seconds after the animation this gives 3; after seven it stays at 0 instead of -2.
  const std::int64_t left = std::max<std::int64_t>(endAnimaitionTime_ + SecondsToChoose - Timer::Now(), 0);
  timeOutText->setText(uiGamble_->HasChosen() ? "" : std::to_string(left));
}

void EventGambleUI::TimeOut() {
  if (uiGamble_->HasChosen()) return;
  animationState_ = State::TIMEOVER;
  // Kept for SelectButton. The side that wasn't drawn is dimmed.
  hasDrawnMoon_ = App::current().random().range(std::int64_t{0}, std::int64_t{2}) == 0;
  (hasDrawnMoon_ ? SunDim : MoonDim)->setActive(true);
}

void EventGambleUI::SelectButton() {
  // Does nothing unless TimeOut has drawn a side, so the player's own choice isn't followed by a
  // second one.
  if (animationState_ == State::TIMEOVER) hasDrawnMoon_ ? uiGamble_->OnClickMoon() : uiGamble_->OnClickSun();
}

void EventGambleGoldStar::SetGoldStar() { goldStarText->setText(ExpandMethods::ToMoneyString(Self().Gold())); }

}  // namespace talvora
