/*
 * Compares the price paid with what a sale would bring after tax, and colours the card by the
 * result. UpdateData does this on request, while onUpdate only keeps the up arrow pulsing.
 */
#include "client/ui/commerce/market/trade/UIMarketTradePurchasedItemElement.hpp"

#include <cmath>

#include "client/ui/commerce/market/Shorthands.hpp"

namespace talvora {
namespace {

Colour ColourOf(PriceTrend::Way way) {
  if (way == PriceTrend::Way::Up) return {71 / 255.0f, 196 / 255.0f, 253 / 255.0f};
  if (way == PriceTrend::Way::Down) return {1, 101 / 255.0f, 40 / 255.0f};
  return {249 / 255.0f, 214 / 255.0f, 130 / 255.0f};
}

}  // namespace

void UIMarketTradePurchasedItemElement::Init(std::int32_t marketItemId, Action<std::int32_t> clickCallback) {
  marketItemId_ = marketItemId;
  clickCallback_ = std::move(clickCallback);
  if (const Good* good = FindGood(marketItemId)) ShowPicture(*ItemImage, *good);
  UpdateData();
}

void UIMarketTradePurchasedItemElement::UpdateData() {
  const Good* good = FindGood(marketItemId_);
  if (!good) return;
  const std::uint32_t price = good->GetCurrentPrice(), paid = good->GetPurchaseUnitPrice();
  // If the tax on 100 is 10 and 95 was paid, 90 is set against 95: a loss, though the price has
  // risen.
  const PriceTrend profit = PriceTrend::OfProfit(price - TaxOn(price), paid);
  CountNumText->setText(std::to_string(good->GetPurchaseCount()));
  PriceNumText->setText(std::to_string(paid));
  PriceNumText->setColour(ColourOf(profit.Goes));
  profit.ActivateMatching(*ItemBackUpImage, *ItemBackDownImage, *ItemBackImage);
  Arrows->Show(profit);
}

void UIMarketTradePurchasedItemElement::onUpdate() {
  // Turns a full circle for each 1.0 of delta time. The remainder keeps the float small, and so
  // precise.
  CosDegree = std::fmod(CosDegree + world().time().delta * 360, 360.0f);
  // The scale swings between 0.8 and 1.2.
  Arrows->SetUpArrowScale(1 + 0.2f * std::cos(glm::radians(CosDegree)));
}

}  // namespace talvora
