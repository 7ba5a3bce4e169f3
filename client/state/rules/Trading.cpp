/*
 * Calculates prices and stock changes for two kinds of trade: a market, where the player holds a
 * quantity at an average price, and stands, where percentage rates turn an offer's price into what
 * each side pays or gets. Buy and SellInMarket change the holding that they are given, while the
 * other functions only calculate. Fractions are dropped, except in StandBuyPrice, which rounds up.
 */
#include "client/state/rules/Trading.hpp"

#include <algorithm>
#include <cmath>
#include <limits>

#include "client/masterdata/tables/ItemTables.hpp"

namespace talvora {

std::uint32_t MarketHolding::Buy(std::uint32_t price, std::uint32_t count) {
  // Limits the purchase so that Count can't wrap around.
  const std::uint32_t taken = std::min(count, std::numeric_limits<std::uint32_t>::max() - Count);
  if (taken == 0) return 0;
  // Needs the old Count, so it comes before the increase. Holding 2 at 10 and buying 1 at 15 gives
  // 35 / 3, an average of 11.
  const std::uint64_t paid = std::uint64_t{UnitPrice} * Count + std::uint64_t{price} * taken;
  Count += taken;
  UnitPrice = static_cast<std::uint32_t>(paid / Count);
  return taken;
}

std::int64_t MarketTax(std::uint32_t price, float taxRate) {
  return static_cast<std::int64_t>(static_cast<float>(price) * std::clamp(taxRate, 0.0f, 1.0f));
}

MarketSale SellInMarket(MarketHolding& holding, std::uint32_t price, std::uint32_t count, float taxRate) {
  const std::int64_t sold = std::min<std::uint32_t>(count, holding.Count);
  const std::int64_t unitTax = MarketTax(price, taxRate);
  // A large price can round up when converted to float, so at a rate of 1 the tax can exceed the
  // price.
  const std::int64_t unitGold = std::max<std::int64_t>(price - unitTax, 0);
  holding.Count -= static_cast<std::uint32_t>(sold);
  // The average price stays as it was. Selling 3 at 100 with a tax of 10 and an average of 80 pays
  // 270, of which 30 is income.
  return {static_cast<std::uint32_t>(sold), sold * unitGold, sold * (unitGold - holding.UnitPrice),
          static_cast<std::uint64_t>(sold * unitTax)};
}

bool CanBeSoldAtStands(const ItemRow& item) { return item.IsSellPossible() && item.GetSort() != ItemSort::Disposable; }

bool IsValidOffer(const ItemRow& item, std::int64_t amount, std::int64_t price) {
  constexpr std::int64_t MaxPieces = 10;
  return amount >= 1 && amount <= MaxPieces && price >= std::max<std::int64_t>(amount * item.GetStandPriceMin(), 1) &&
         price <= amount * std::max(item.GetStandPriceMax(), 1);
}

std::int32_t StandSellPrice(std::int32_t price, std::int32_t sellRate) {
  const auto received = static_cast<std::int32_t>(static_cast<float>(price) * static_cast<float>(sellRate) / 100);
  // A price of 5 at 10 percent would give 0, so the seller gets 1.
  return received == 0 ? 1 : received;
}

std::int32_t StandBuyPrice(std::int32_t price, std::int32_t buyRate) {
  return static_cast<std::int32_t>(std::ceil(static_cast<float>(price) * static_cast<float>(buyRate) / 100));
}

}  // namespace talvora
