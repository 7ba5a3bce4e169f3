/*
 * Changes an offer's amount and total price together, and refuses steps beyond the limits.
 */
#include "client/ui/commerce/stand/StandDraft.hpp"

#include <algorithm>

namespace talvora {

StandDraft::StandDraft(Prices prices, std::int64_t held)
    : prices_(prices), maxAmount_(std::min(held, MaxAmount)), price_(prices.Start) {}

bool StandDraft::SetAmount(std::int64_t amount) {
  if (amount < 1 || amount > maxAmount_) return false;
  // Keeps the price per item, rounded down: with a `Min` of 10, 3 items for 32 become 4 for 40.
  price_ = amount * std::max({price_ / amount_, prices_.Min, std::int64_t{1}});
  amount_ = amount;
  return true;
}

bool StandDraft::StepPrice(bool plus) {
  const bool hasRoom =
      plus ? price_ < prices_.Max * amount_ : price_ > std::max<std::int64_t>(prices_.Min * amount_, 1);
  if (hasRoom) price_ += plus ? 1 : -1;
  return hasRoom;
}

}  // namespace talvora
