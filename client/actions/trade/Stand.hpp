// Item stands: the player's own, those of other players, and the stand market that lists their offers.
#pragma once

#include "client/actions/Gains.hpp"
#include "client/state/Reply.hpp"
#include "client/state/rules/checks/Trade.hpp"
#include "client/state/trade/StandState.hpp"

namespace talvora {
struct GetStandInfoResponse;
}

namespace talvora::Actions {

// Stores the slots of a player's stand. If the stand is in the current village, also shows or hides its exclamation
// mark.
void StoreStand(std::int64_t owner, const GetStandInfoResponse& answer);
// Fetches and stores the stand. Doesn't show errors.
Reply<> FetchOwnStand();

inline constexpr NetworkResultCode NoSuchOwner{410};
// Fetches and stores another player's stand, showing the wait sign. If the reply is NoSuchOwner, removes the stand from
// the stand market, and the caller must tell the player.
Reply<> FetchStand(std::int64_t owner);

Reply<> AddStandSlot();

Reply<> Offer(const StandOffer& offer);

// Withdraws an offer for a fee in gems, and returns the items to the inventory. If the reply is INVALID_OBJECT_STATE,
// the items have already been sold: call FetchOwnStand.
Reply<> WithdrawOffer(std::int32_t slotId);

// Returns the gold for a sold offer: the price, minus a commission if the offer was advertised.
std::int32_t ProceedsOf(const StandState::StandSlot& sale);
Reply<Gains> CollectSale(std::int32_t slotId);

// Returns the price of another player's offer. Friends pay no commission.
std::int32_t PriceToPay(const StandState::StandSlot& offer);
Verdict CanBuyAtStand(std::int32_t slotId, std::int32_t itemId);
// Buys another player's offer. Call FetchStand for the owner first. If the offer has been sold or withdrawn in the
// meantime, marks its slot accordingly.
Reply<> BuyAtStand(std::int64_t owner, std::int32_t slotId, std::int32_t itemId);

std::int64_t SecondsToStandMarketRefresh();  // 0 if a new list is available
Reply<> FetchStandMarket();                  // clears the list, which stays empty if the request fails

}  // namespace talvora::Actions
