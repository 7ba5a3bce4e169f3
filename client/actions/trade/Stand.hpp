// The player's own item stand.
#pragma once

#include "client/actions/Verdict.hpp"

namespace talvora::Actions {

// Fetches its slots. A failure passes in silence.
Reply<> LookAtOwnStand();

struct StandOffer {
  std::int32_t SlotId = 0, ItemId = 0, Amount = 0;
  std::int32_t Price = 0;  // in gold, for all
  bool IsAdvertised = false;
};
Verdict CanOffer(const StandOffer& offer);
Reply<> Offer(const StandOffer& offer);

// Takes the goods back, for a fee in gems. After INVALID_OBJECT_STATE somebody has bought them: look at the stand
// again.
Verdict CanWithdrawOffer(std::int32_t slotId);
Reply<> WithdrawOffer(std::int32_t slotId);

}  // namespace talvora::Actions
