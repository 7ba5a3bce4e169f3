/*
 * Classifies the difference between two prices by direction and steepness, and turns the result
 * into visible objects. PriceArrows compares the trend with each possible arrow, so one arrow is
 * active at a time.
 */
#include "client/ui/commerce/market/trade/PriceTrend.hpp"

#include <cstdlib>

namespace talvora {

PriceTrend PriceTrend::Of(const MarketState::MarketItem& good) {
  return OfProfit(good.GetCurrentPrice(), good.GetPreviousPrice());
}

PriceTrend PriceTrend::OfProfit(std::int64_t net, std::int64_t paid) {
  constexpr std::int64_t SteepPercent = 15;
  if (net == paid) return {};
  // Multiplies instead of dividing, so nothing is rounded and a paid price of 0 does no harm. With
  // 200 paid, a net of 230 gives 3000 >= 3000 and is steep, while 229 gives 2900 and isn't.
  return {net > paid ? Way::Up : Way::Down, std::abs(net - paid) * 100 >= paid * SteepPercent};
}

void PriceTrend::ActivateMatching(Object& up, Object& down, Object& level) const {
  up.setActive(Goes == Way::Up);
  down.setActive(Goes == Way::Down);
  level.setActive(Goes == Way::Level);
}

void PriceArrows::Show(PriceTrend trend) const {
  using enum PriceTrend::Way;
  PriceChangeArrowImage->setActive(trend.Goes == Level);
  PriceChangeArrowUpImage->setActive(trend == PriceTrend{Up, false});
  PriceChangeArrowUp2Image->setActive(trend == PriceTrend{Up, true});
  PriceChangeArrowDownImage->setActive(trend == PriceTrend{Down, false});
  PriceChangeArrowDown2Image->setActive(trend == PriceTrend{Down, true});
}

void PriceArrows::SetUpArrowScale(float scale) const {
  PriceChangeArrowUpImage->setLocalScale({scale, scale, 1});
  PriceChangeArrowUp2Image->setLocalScale({scale, scale, 1});
}

}  // namespace talvora
