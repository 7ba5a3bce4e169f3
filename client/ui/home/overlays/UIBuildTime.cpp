/*
 * Shows the remaining time of some work and the price of finishing it now, both derived from the
 * completion time. Each update compares that time with the clock, and the texts change only when
 * the second does. A tap or, with isAutoComplete, the end of the time leads to Complete, which
 * closes the overlay and passes on the price last shown.
 */
#include "client/ui/home/overlays/UIBuildTime.hpp"

#include "client/foundation/helpers/ExpandMethods.hpp"
#include "client/state/GameState.hpp"
#include "client/state/player/PlayerGoods.hpp"
#include "client/state/rules/PlayerView.hpp"
#include "client/ui/home/Gauges.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"

namespace talvora {

// Shows no title, and just closes when the time is up.
void UIBuildTime::Init(const BuildingState::Building& building, Action<int> onClickComplete) {
  Init({}, building.Variable, building.GetCompleteTime(), building.GetCompletePrice(), false,
       std::move(onClickComplete));
}

void UIBuildTime::Init(std::string_view title, int timeComplete, int timeDuration, int completePrice,
                       bool isAutoComplete, Action<int> onClickComplete) {
  timeComplete_ = timeComplete;
  timeDuration_ = timeDuration;
  completePrice_ = completePrice;
  isAutoComplete_ = isAutoComplete;
  onClickComplete_ = std::move(onClickComplete);
  object().setActive(true);

  const std::int64_t seconds = Timer::GetRemainTimeSpan(timeComplete).TotalSeconds;
  // Must come before the buttons are set, because it computes the price_ that ButtonTutorial
  // depends on.
  ShowRemaining(seconds);
  TextTitle->object().setActive(!title.empty());
  TextTitle->setText(title);
  ButtonComplete->setActive(seconds > 0 && onClickComplete_);
  // This button shows that finishing is free during the tutorial.
  ButtonTutorial->setActive(price_ == 0 && Game().IsActiveTutorial &&
                            !Acting().FinishingCostsGems(PlayerView::Work::Other));
}

void UIBuildTime::onUpdate() {
  const std::int64_t seconds = Timer::GetRemainTimeSpan(timeComplete_).TotalSeconds;
  if (seconds <= 0) return isAutoComplete_ ? Complete() : Close();
  if (seconds != shownSeconds_) ShowRemaining(seconds);
}

void UIBuildTime::ShowRemaining(std::int64_t seconds) {
  shownSeconds_ = seconds;
  price_ = ExpandMethods::GetCompletePrice(completePrice_, timeDuration_, static_cast<float>(seconds));
  TextPrice->setText(ExpandMethods::ToMoneyString(price_));
  TextTime->setText(Timer::GetTimeString(seconds, false));
  // The bar shows the time that has passed: with 25 of 100 seconds left, it shows the share 75 of
  // 100.
  ImageBar->setFillAmount(ShareOf(timeDuration_ - seconds, timeDuration_));
}

void UIBuildTime::OnClickComplete() {
  if (ExpandMethods::Check(Currency::Gem, price_)) return Complete();
  // Reports only the missing part: with a price of 50 and 30 gems owned, that is 20.
  Shortages::Instance().ShowNotEnoughCurrencyMessage(Currency::Gem, price_ - Self().GetGoods(Currency::Gem));
}

void UIBuildTime::Complete() {
  // Take the callback out before closing, because OnHidden clears the member.
  const Action<int> complete = std::exchange(onClickComplete_, nullptr);
  Close();
  complete(price_);
}

}  // namespace talvora
