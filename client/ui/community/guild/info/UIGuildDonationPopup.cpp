/*
 * Lets the player choose an amount within the donation range, by slider or in steps. The slider
 * and the buttons go through SetAmount, which keeps amount_, the texts and the buttons in
 * agreement.
 */
#include "client/ui/community/guild/info/UIGuildDonationPopup.hpp"

#include <algorithm>

#include "client/ui/community/guild/common/GuildViews.hpp"

namespace talvora {

void UIGuildDonationPopup::Init(Action<std::int32_t> onClickConfirm) {
  onConfirm_ = {this, [this, onClickConfirm] { onClickConfirm(amount_); }};
  range_ = Actions::GetDonationRange();
  ShowNumber(*TextTotalGuildStar, OwnGuild() ? OwnGuild()->GetGuildStar() : 0);
  AmountSlider->setRange(static_cast<float>(range_.Min), static_cast<float>(range_.Max), true);
  SetAmount(range_.Min);
}

void UIGuildDonationPopup::SetAmount(std::int64_t amount) {
  amount_ = static_cast<std::int32_t>(std::clamp<std::int64_t>(amount, range_.Min, range_.Max));
  AmountSlider->setValueSilently(static_cast<float>(amount_));
  ShowNumber(*TextDonationGuildStar, amount_);
  // Only whole units give points, so 250 with a unit of 100 shows +2.
  TextContributionPoint->setText(formatText("+{0}", amount_ / range_.Unit));
  ButtonMinus->setInteractable(amount_ > range_.Min);
  ButtonPlus->setInteractable(amount_ < range_.Max);
  ButtonMax->setInteractable(amount_ < range_.Max);
}

void UIGuildDonationPopup::OnValueChanged() { SetAmount(static_cast<std::int64_t>(AmountSlider->value())); }

void UIGuildDonationPopup::OnClickMinus() {
  // Steps down to a multiple of the unit. With a unit of 100, 250 becomes 200, and 200 becomes 100
  // if the minimum allows it.
  const std::int32_t rest = amount_ % range_.Unit;
  SetAmount(amount_ - (rest != 0 ? rest : range_.Unit));
}

}  // namespace talvora
