// The village's trade market.
#pragma once

#include "client/state/Reply.hpp"
#include "client/state/rules/checks/Trade.hpp"

namespace talvora::Actions {

Verdict CanOpenMarket();
// Opens the market with a ticket if the player has one, otherwise with one of the day's free openings.
Reply<> OpenMarket();
// Fetches the open market's goods and prices, and how many of each good the player holds. If `sendImmediately` is
// false, the request is sent with the next batch, and a failure isn't shown to the player.
Reply<> FetchMarket(bool sendImmediately = true);
Reply<> FetchMarketPrices();

// These four functions use the prices that the client knows. The server may already use newer ones.
Verdict CanBuyAtMarket(std::int32_t goodId, std::uint32_t count);
Reply<> BuyAtMarket(std::int32_t goodId, std::uint32_t count);
Verdict CanSellAtMarket(std::int32_t goodId, std::uint32_t count);
Reply<> SellAtMarket(std::int32_t goodId, std::uint32_t count);

Verdict CanUnlockAtMarket(std::int32_t goodId);
// Spends gems so that the player can buy a locked item until the market closes.
Reply<> UnlockAtMarket(std::int32_t goodId);

// Fetches the income and the tax after the market has closed. They replace the client's own calculation. If
// `sendImmediately` is false, the request is sent with the next batch, and a failure isn't shown to the player.
Reply<> FetchMarketResult(bool sendImmediately = true);

}  // namespace talvora::Actions
