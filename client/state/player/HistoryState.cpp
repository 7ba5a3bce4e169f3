/*
 * Keeps three separate records in memory: action counts by type and parameter, purchase times by
 * shop item, and the use count of each paid function with the time of its last use. Lists from the
 * server fill the first two, and later events change single entries. Lookups use find instead of
 * operator[], so asking about an unknown id gives 0 or an empty list and stores nothing.
 */
#include "client/state/player/HistoryState.hpp"

#include <algorithm>

#include "client/protocol/messages/events/EventData.hpp"
#include "client/protocol/messages/gameplay/PlayerData.hpp"

namespace talvora {

void HistoryState::ResetHistory() {
  actions_.clear();
  purchases_.clear();
  functions_ = {};
}

// Replaces all counts. If two records share a type and parameter, the later one wins, because
// values are assigned and not added.
void HistoryState::SetActionHistory(const GameEventSystem::ActionHistory& history) {
  actions_.clear();
  for (const GameEventSystem::ActionRecord& record : history.Actions)
    actions_[record.ActionType][record.Param1] = record.Param2;
}

std::int64_t HistoryState::GetActionCount(ActionTypes type, std::int32_t param1) const {
  const auto counts = actions_.find(static_cast<std::int32_t>(type));
  if (counts == actions_.end()) return 0;
  const auto count = counts->second.find(param1);
  return count == counts->second.end() ? 0 : count->second;
}

void HistoryState::SetActionCount(ActionTypes type, std::int32_t param1, std::int64_t count) {
  actions_[static_cast<std::int32_t>(type)][param1] = count;
}

// A missing entry starts at 0, so the first increase stores the amount itself.
void HistoryState::IncreaseActionCount(ActionTypes type, std::int32_t param1, std::int64_t amount) {
  actions_[static_cast<std::int32_t>(type)][param1] += amount;
}

void HistoryState::SetShopPurchaseInfoData(const ShopPurchaseListResponse& answer) {
  for (const Proto_ShopPurchaseInfo& info : answer.ShopPurchaseData)
    purchases_[info.ShopId].push_back({info.ShopId, Timer::ConvertUnixTimeToDateTime(info.Time)});
}

void HistoryState::AddShopPurchaseInfo(std::int32_t shopItemId, DateTime buyDateTime) {
  purchases_[shopItemId].push_back({shopItemId, buyDateTime});
  OnChangeBuyHistory();
}

const std::vector<HistoryState::ShopPurchaseInfo>& HistoryState::PurchasesOf(std::int32_t shopItemId) const {
  // Static because the function returns a reference, and a local vector would be gone by the time
  // the caller reads it.
  static const std::vector<ShopPurchaseInfo> none;
  const auto purchases = purchases_.find(shopItemId);
  return purchases == purchases_.end() ? none : purchases->second;
}

std::int32_t HistoryState::GetShopPurchaseInfoCount(std::int32_t shopItemId) const {
  return static_cast<std::int32_t>(PurchasesOf(shopItemId).size());
}

std::int32_t HistoryState::GetShopPurchaseInfoTodayCount(std::int32_t shopItemId) const {
  // The end is exclusive, so it is set a day ahead of now to include a purchase made at this very
  // moment.
  return GetShopPurchaseInfoPeriodCount(shopItemId, Timer::GetLocalToday(),
                                        Timer::GetLocalDateTime() + std::chrono::days(1));
}

std::int32_t HistoryState::GetShopPurchaseInfoPeriodCount(std::int32_t shopItemId, DateTime start, DateTime end) const {
  const auto& purchases = PurchasesOf(shopItemId);
  return static_cast<std::int32_t>(
      std::count_if(purchases.begin(), purchases.end(), [&](const ShopPurchaseInfo& purchase) {
        // Purchases are stored in UTC but the bounds are local, so each time is converted before
        // it is compared.
        const DateTime time = Timer::ConvertUnixTimeToLocalDateTime(purchase.BuyDateTime);
        return start <= time && time < end;
      }));
}

DateTime HistoryState::GetShopPurchaseInfoLastTime(std::int32_t shopItemId) const {
  // Starts at 1970, which is also the result without purchases. Taking the maximum makes the order
  // of the list irrelevant.
  DateTime last{};
  for (const ShopPurchaseInfo& purchase : PurchasesOf(shopItemId)) last = std::max(last, purchase.BuyDateTime);
  return last;
}

void HistoryState::FunctionManager::SetFunctionData(std::int32_t id, std::int32_t priceType01UseCount,
                                                    std::uint64_t priceType01UseTime) {
  functions_[id] = {priceType01UseCount, Timer::ConvertUnixTimeToLocalDateTime(priceType01UseTime)};
}

void HistoryState::FunctionManager::IncreaseFunctionPriceType01UseCount(std::int32_t id,
                                                                        std::uint64_t priceType01UseTime) {
  // The getter returns 0 if the last use wasn't today, so the count restarts by itself: after 3
  // uses yesterday, the first use today stores 0 + 1 = 1.
  SetFunctionData(id, GetFunctionPriceType01UseCount(id) + 1, priceType01UseTime);
}

std::int32_t HistoryState::FunctionManager::GetFunctionPriceType01UseCount(std::int32_t id) const {
  const auto function = functions_.find(id);
  if (function == functions_.end() || !Timer::IsLocalToday(function->second.UseTime)) return 0;
  return function->second.UseCount;
}

}  // namespace talvora
