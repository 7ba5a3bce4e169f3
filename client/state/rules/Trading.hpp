#pragma once

#include <cstdint>

#include "engine/base/Masked.hpp"

namespace talvora {

class ItemRow;

// What the player holds of a market's good, and what he paid for one on average.
struct MarketHolding {
  Masked<std::uint32_t> Count;
  Masked<std::uint32_t> UnitPrice;

  // Returns how many it took: a holding can be full.
  std::uint32_t Buy(std::uint32_t price, std::uint32_t count);
};

// What selling brings. All amounts are gold for the whole sale.
struct MarketSale {
  std::uint32_t Count = 0;
  std::int64_t Gold = 0;    // for the player
  std::int64_t Income = 0;  // his profit, negative below what he paid
  std::uint64_t Tax = 0;
};
// On one piece. `taxRate` is a part of the price, such as 0.1.
std::int64_t MarketTax(std::uint32_t price, float taxRate);
// Sells at most what is held.
MarketSale SellInMarket(MarketHolding& holding, std::uint32_t price, std::uint32_t count, float taxRate);

// What an item stand takes: up to ten pieces, at a price for all of them that lies between the item's bounds.
bool IsSoldAtStands(const ItemRow& item);
bool IsFairOffer(const ItemRow& item, std::int64_t amount, std::int64_t price);

// Item stands: what the seller of an advertised offer gets, and what a stranger pays. Rates are percentages.
std::int32_t StandSellPrice(std::int32_t price, std::int32_t sellRate);
std::int32_t StandBuyPrice(std::int32_t price, std::int32_t buyRate);

}  // namespace talvora
