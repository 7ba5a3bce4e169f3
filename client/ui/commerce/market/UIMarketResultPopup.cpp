/*
 * Fills the popup with the closed market's income, and passes control back to the caller on
 * confirmation. The callback runs before the popup closes, and the village focus returns last.
 */
#include "client/ui/commerce/market/UIMarketResultPopup.hpp"

#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/ui/commerce/market/Shorthands.hpp"
#include "client/ui/framework/widgets/UIEffects.hpp"

namespace talvora {

void UIMarketResultPopup::Init(bool cameraReturnFocus, Action<> closeCallback) {
  const std::int64_t income = Markets().GetMarketReward().GetIncome();
  // An income of exactly 0 counts as a bad result.
  const bool isGreat = income > 0;
  GreatPicture->setActive(isGreat);
  BadPicture->setActive(!isGreat);
  DescriptionText->setText(TextOf(isGreat ? "MARKET_RESULT_DESCRIPTION_GREAT" : "MARKET_RESULT_DESCRIPTION_BAD"));
  IncomeNumText->setText(std::to_string(income));
  // The check on effect_ keeps a repeated Init from spawning a second effect over the first.
  if (isGreat && !effect_) effect_ = UIEffects::Show("Effect/UIeffect/fx_reward", *EffectParent);
  PlayClip(isGreat ? SoundClip::EffectUiLevelUp : SoundClip::EffectMarketBad);
  cameraReturnFocus_ = cameraReturnFocus;
  closed_.SetCallback(std::move(closeCallback));
}

void UIMarketResultPopup::OnClickConfirm() {
  ReturnToPool(effect_);
  closed_.Deliver();
  Close();
  if (cameraReturnFocus_) ReturnVillageFocus();
}

// Covers closing the popup by a way other than OnClickConfirm.
void UIMarketResultPopup::OnHidden() { ReturnToPool(effect_); }

}  // namespace talvora
