/*
 * Lets the player pick a count of one good and sends the trade. Changes of count, from the
 * buttons, the slider or a new price, end in ShowQuantity, which redraws the count, the total and
 * the costs. The buttons go through SetCount, which also moves the slider, while the slider's
 * handler sets the count itself. The good is looked up by its id in each step, so no pointer to it
 * is kept.
 */
#include "client/ui/commerce/market/trade/UIMarketTradeItemPopup.hpp"

#include <algorithm>
#include <limits>

#include "client/actions/trade/Market.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/commerce/market/Shorthands.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"

namespace talvora {

void UIMarketTradeItemPopup::Init(std::int32_t marketItemId, Action<std::int32_t> onTraded) {
  const Good* good = FindGood(marketItemId);
  if (!good) return;
  object().setActive(true);
  marketItemId_ = marketItemId;
  onTraded_ = std::move(onTraded);
  if (const auto& row = good->GetMarketItemData()) ItemNameText->setText(row->GetName());
  ShowPicture(*ItemImage, *good);
  ItemRemainCountNumText->setText(std::to_string(AvailableCount(*good)));
  // One is only a wish: UpdateData passes it to SetCount, which lowers it to 0 if the player can't
  // trade any.
  count_ = 1;
  UpdateData();
}

void UIMarketTradeItemPopup::UpdateData() {
  const Good* good = FindGood(marketItemId_);
  if (!good) return;
  const PriceTrend trend = PriceTrend::Of(*good);
  // Goods are left, but the gold doesn't buy even one. When selling, both counts are the same, so
  // the price doesn't turn red.
  const bool isTooDear = MaxCount(*good) == 0 && AvailableCount(*good) > 0;
  PriceNumText->setText(formatText(isTooDear ? "<color=#DF3905>{0}</color>" : "{0}", good->GetCurrentPrice()));
  PriceNumText2->setText(PriceNumText->text());
  PriceChangeRateNumText->setText(RateText(*good));
  trend.ActivateMatching(*ItemBackBlueImage, *ItemBackRedImage, *ItemBackYellowImage);
  trend.ActivateMatching(*PriceChangeBackBlueImage, *PriceChangeBackRedImage, *PriceChangeBackYellowImage);
  Arrows->Show(trend);
  // Applies the limit again, since a new price can lower it: with 1000 gold, 10 goods at 100
  // become 8 at 125.
  SetCount(count_);
}

void UIMarketTradeItemPopup::SetCount(std::uint32_t count) {
  const Good* good = FindGood(marketItemId_);
  if (!good) return;
  const std::uint32_t max = MaxCount(*good);
  count_ = std::min(count, max);
  CountSlider->setValueSilently(max > 0 ? static_cast<float>(count_) / static_cast<float>(max) : 0);
  ShowQuantity(*good);
}

void UIMarketTradeItemPopup::ShowQuantity(const Good& good) {
  CountNumText->setText(std::to_string(count_));
  TotalPriceNumText->setText(std::to_string(std::uint64_t{good.GetCurrentPrice()} * count_));
  ShowCosts(good);
}

// The slider's handle may stay between two counts. If it was moved too little for a count of 1, it returns to the
// start.
void UIMarketTradeItemPopup::OnSliderValueChanged() {
  const Good* good = FindGood(marketItemId_);
  if (!good || !IsShown() || !AcceptsTap(object())) return;
  // Rounds to the nearest count: with a maximum of 7, a slider at 0.5 gives 3.5 and so 4.
  const auto count = static_cast<std::uint32_t>(std::lround(MaxCount(*good) * double{CountSlider->value()}));
  if (count == 0 && count_ == 0) CountSlider->setValueSilently(0);
  count_ = count;
  ShowQuantity(*good);
}

void UIMarketTradeItemPopup::OnClickPlus() {
  SetCount(count_ + 1);
  PlayClip(SoundClip::EffectBuildingPiggyschoolCountUp);
}

void UIMarketTradeItemPopup::OnClickMinus() {
  // The count is unsigned: without the check, 0 - 1 would wrap to the largest value and SetCount
  // would jump to the maximum.
  if (count_ > 0) SetCount(count_ - 1);
  PlayClip(SoundClip::EffectBuildingPiggyschoolCountDown);
}

void UIMarketTradeItemPopup::OnClickMax() {
  SetCount(std::numeric_limits<std::uint32_t>::max());
  PlayClip(SoundClip::EffectBuildingPiggyschoolCountUp);
}

void UIMarketTradeItemPopup::Trade(Reply<> (*action)(std::int32_t, std::uint32_t)) {
  if (std::exchange(isAsking_, true)) return;
  PlayClip(SoundClip::EffectBuildingPiggyschoolSell);
  action(marketItemId_, count_).then(*this, [this, id = marketItemId_](const Outcome<>& traded) {
    isAsking_ = false;
    if (!traded) return;
    onTraded_(id);
    OnClickClose();
  });
}

std::uint32_t UIMarketTradeBuyItemPopup::MaxCount(const Good& good) const {
  // A free good is limited by the stock alone, and its price can't be divided by.
  if (good.GetCurrentPrice() == 0) return good.GetCount();
  // With 1000 gold, a price of 300 and 5 in stock this is min(3, 5) = 3. The 64-bit minimum cuts a
  // large quotient to the stock before it is narrowed.
  return static_cast<std::uint32_t>(std::min<std::int64_t>(Self().Gold() / good.GetCurrentPrice(), good.GetCount()));
}

void UIMarketTradeBuyItemPopup::OnClickBuy() {
  if (!Shortages::Instance().Tell(Actions::CanBuyAtMarket(marketItemId_, count_))) Trade(Actions::BuyAtMarket);
}

void UIMarketTradeSellItemPopup::ShowCosts(const Good& good) {
  TaxRateNumText->Refresh({TaxPercent()});
  TaxNumText->setText(std::to_string(-TaxOn(good.GetCurrentPrice()) * count_));
}

void UIMarketTradeSellItemPopup::OnClickSell() {
  if (count_ == 0) return OnClickClose();
  if (!Shortages::Instance().Tell(Actions::CanSellAtMarket(marketItemId_, count_))) Trade(Actions::SellAtMarket);
}

}  // namespace talvora
