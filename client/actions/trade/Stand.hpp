// Item stands: the player's own, those of others, and the stand market that lists their offers.
#pragma once

#include "client/actions/Gains.hpp"
#include "client/state/Reply.hpp"
#include "client/state/rules/checks/Trade.hpp"
#include "client/state/trade/StandState.hpp"

namespace talvora {
struct GetStandInfoResponse;
}

namespace talvora::Actions {

// As the own stand or as the other one. The stand of the village that is shown gets its count: what is sold at his own,
// what is on sale at a friend's.
void StoreStand(std::int64_t owner, const GetStandInfoResponse& answer);
// Fetches and stores it. A failure passes in silence.
Reply<> LookAtOwnStand();
// Behind the wait sign. An owner whom the server doesn't know leaves the stand market; telling that is up to the
// caller.
inline constexpr NetworkResultCode NoSuchOwner{410};
Reply<> LookAtStand(std::int64_t owner);

Reply<> AddStandSlot();

Reply<> Offer(const StandOffer& offer);

// Takes the goods back, for a fee in gems. After INVALID_OBJECT_STATE somebody has bought them: look at the stand
// again.
Reply<> WithdrawOffer(std::int32_t slotId);

// In gold, less the commission where it was advertised.
std::int32_t ProceedsOf(const StandState::StandSlot& sale);
Reply<Gains> CollectSale(std::int32_t slotId);

// For another's offer: friends pay no commission.
std::int32_t PriceToPay(const StandState::StandSlot& offer);
// At the other stand that was looked at last. A slot that turns out to be sold or withdrawn is marked so.
Verdict CanBuyAtStand(std::int32_t slotId, std::int32_t itemId);
Reply<> BuyAtStand(std::int64_t owner, std::int32_t slotId, std::int32_t itemId);

std::int64_t SecondsToNewStandMarket();  // 0 once it is due
Reply<> FetchStandMarket();              // it is empty meanwhile, and after a failure

}  // namespace talvora::Actions
