// The village's trade market.
#pragma once

#include "client/state/Reply.hpp"
#include "client/state/rules/checks/Trade.hpp"

namespace talvora::Actions {

// For a ticket if he has one, else as one of the day's free openings.
Verdict CanOpenMarket();
Reply<> OpenMarket();
// Fetches the goods of the open market, their prices, and what he holds of them. The clock of the tutorial's
// market stands still meanwhile. `sendImmediately` as for SettleMarket.
Reply<> LookAtMarket(bool sendImmediately = true);
Reply<> FetchMarketPrices();

// At the price that the good has now; the server may know a newer one.
Verdict CanBuyAtMarket(std::int32_t goodId, std::uint32_t count);
Reply<> BuyAtMarket(std::int32_t goodId, std::uint32_t count);
Verdict CanSellAtMarket(std::int32_t goodId, std::uint32_t count);
Reply<> SellAtMarket(std::int32_t goodId, std::uint32_t count);
// For gems, until the market closes.
Verdict CanUnlockAtMarket(std::int32_t goodId);
Reply<> UnlockAtMarket(std::int32_t goodId);

// The server's account of a market that has closed replaces the client's own. One that isn't sent at once goes with the
// next batch, and fails in silence.
Reply<> SettleMarket(bool sendImmediately = true);

}  // namespace talvora::Actions
