// Helper functions for the market's screens.
#pragma once

#include "client/state/rules/Trading.hpp"
#include "client/state/trade/MarketManager.hpp"
#include "client/ui/scenes/Shorthands.hpp"

namespace talvora {
inline namespace Marketplace {

using Good = MarketState::MarketItem;

// Null if the market is closed or doesn't trade this good. Don't keep the pointer: each fetch replaces all goods.
inline const Good* FindGood(std::int32_t id) {
  return Markets().IsClosed() ? nullptr : Markets().Get()->GetMarketItem(id);
}
// Returns the tax on selling one item at this price. Call only while the market is open.
inline std::int64_t TaxOn(std::uint32_t price) { return MarketTax(price, Markets().Get()->GetDefaultTax()); }
inline float TaxPercent() { return Markets().Get()->GetDefaultTax() * 100; }
inline std::string RateText(const Good& good) { return formatText("{0:F1}%", good.GetCurrentPriceChangeRate() * 100); }

inline void ShowPicture(Image& image, const Good& good) {
  if (const auto& row = good.GetMarketItemData()) SetSprite(image, row->GetResourceName());
}

}  // namespace Marketplace
}  // namespace talvora
