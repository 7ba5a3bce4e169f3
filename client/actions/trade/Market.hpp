// The village's trade market.
#pragma once

#include "client/state/Reply.hpp"
#include "client/state/rules/checks/Trade.hpp"

namespace talvora::Actions {

// Opens the market with a ticket if the player has one, otherwise with one of the day's free openings.
Verdict CanOpenMarket();
Reply<> OpenMarket();
// Fetches the open market's goods and prices, and how many of each the player holds. During the tutorial, the market's
// clock stands still until the response arrives. If not sent immediately, the request is added to the next batch, and a
// failure isn't shown.
Reply<> FetchMarket(bool sendImmediately = true);
Reply<> FetchMarketPrices();

// These four functions use the prices that the client knows. The server may already use newer ones.
Verdict CanBuyAtMarket(std::int32_t goodId, std::uint32_t count);
Reply<> BuyAtMarket(std::int32_t goodId, std::uint32_t count);
Verdict CanSellAtMarket(std::int32_t goodId, std::uint32_t count);
Reply<> SellAtMarket(std::int32_t goodId, std::uint32_t count);
// Unlocks a good for gems, until the market closes.
Verdict CanUnlockAtMarket(std::int32_t goodId);
Reply<> UnlockAtMarket(std::int32_t goodId);

// Fetches the result of a closed market, which replaces the client's own calculation. If not sent immediately, the
// request is added to the next batch, and a failure isn't shown.
Reply<> FetchMarketResult(bool sendImmediately = true);

}  // namespace talvora::Actions
