#pragma once

#include <cstdint>

#include "engine/base/Masked.hpp"

namespace talvora {

class ItemRow;

// The player's stock of one market item, and the average price that the player paid for it.
struct MarketHolding {
  Masked<std::uint32_t> Count;
  Masked<std::uint32_t> UnitPrice;

  // Returns how many were bought. This may be fewer than `count`, because a holding has a limit.
  std::uint32_t Buy(std::uint32_t price, std::uint32_t count);
};

// The result of a sale at the market. Gold, income and tax are totals for all items sold.
struct MarketSale {
  std::uint32_t Count = 0;
  std::int64_t Gold = 0;    // paid to the player
  std::int64_t Income = 0;  // the player's profit; negative after a loss
  std::uint64_t Tax = 0;
};
// Returns the tax per item. `taxRate` is a fraction of the price, such as 0.1.
std::int64_t MarketTax(std::uint32_t price, float taxRate);
// Sells at most what the player holds.
MarketSale SellInMarket(MarketHolding& holding, std::uint32_t price, std::uint32_t count, float taxRate);

// Rules for offers at item stands. An offer can contain up to ten pieces of an item, and the item's row limits the
// price.
bool CanBeSoldAtStands(const ItemRow& item);
bool IsValidOffer(const ItemRow& item, std::int64_t amount, std::int64_t price);

// Return what the seller of an advertised offer receives, and what buyers pay. The seller's friends pay `price` itself.
// The rates are percentages.
std::int32_t StandSellPrice(std::int32_t price, std::int32_t sellRate);
std::int32_t StandBuyPrice(std::int32_t price, std::int32_t buyRate);

}  // namespace talvora
