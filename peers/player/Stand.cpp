/*
 * Works out when simulated players buy an offer: the higher its price, the longer the wait.
 */
#include "peers/player/Stand.hpp"

#include <algorithm>

#include "client/masterdata/tables/ItemTables.hpp"

namespace talvora {

std::int64_t Stand::GetEarliestSaleTime(const Proto_Slot& offer) {
  constexpr std::int64_t Day = 86400;
  const auto item = ItemRows().GetItem(offer.ItemId);
  if (!item) return offer.RegisterTime;
  const std::int64_t usual = std::int64_t{item->GetSellPrice()} * offer.Amount;
  // At least 1, to avoid dividing by zero.
  const std::int64_t most = std::max<std::int64_t>(std::int64_t{item->GetStandPriceMax()} * offer.Amount - usual, 1);
  // For 5 items with a usual price of 10 and a maximum of 30, a price of 100 is 50 out of 100
  // above usual, so the wait is 43200 seconds.
  return offer.RegisterTime + Day * std::clamp<std::int64_t>(offer.Price - usual, 0, most) / most;
}

}  // namespace talvora
