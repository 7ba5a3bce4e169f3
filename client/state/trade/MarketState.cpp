/*
 * Models one opened market: its goods and prices, what the player holds of them, and the running
 * income and tax. SetMarketData fills it from the server's answer; after that, purchases and sales
 * move goods between stock and holdings, and gold from or to the player. Items are looked up by id
 * in items_, while itemIds_ keeps their sorted order. Both are filled and emptied together, so
 * each listed id can be found.
 */
#include "client/state/trade/MarketState.hpp"

#include <algorithm>
#include <limits>
#include <tuple>

#include "client/protocol/messages/gameplay/Market.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/trade/MarketManager.hpp"

namespace talvora {

using MarketItem = MarketState::MarketItem;
using Market = MarketState::Market;

namespace {

// The server sends amounts and prices as signed numbers.
std::uint32_t ToUnsigned(std::int32_t value) { return static_cast<std::uint32_t>(std::max(value, 0)); }

}  // namespace

MarketItem::MarketItem(std::int32_t id, std::uint32_t count, bool isLocked, std::uint32_t unlockGemPrice,
                       std::uint32_t defaultPrice)
    : row_(MarketRows().GetMarketItem(id)),
      id_(id),
      count_(count),
      isLocked_(isLocked),
      unlockGemPrice_(unlockGemPrice),
      defaultPrice_(defaultPrice) {}

void MarketItem::ChangePriceData(std::uint32_t count, std::uint32_t previousPrice, std::uint32_t currentPrice,
                                 PriceEvent priceEvent) {
  count_ = count;
  previousPrice_ = previousPrice;
  currentPrice_ = currentPrice;
  priceEvent_ = priceEvent;
}

// A rise from 100 to 125 gives 0.25. A previous price of 0 gives 0, which avoids dividing by zero.
float MarketItem::GetCurrentPriceChangeRate() const {
  const auto before = static_cast<float>(GetPreviousPrice());
  return before == 0 ? 0 : (static_cast<float>(GetCurrentPrice()) - before) / before;
}

// The subtraction tests for room without a sum that could wrap. The price is widened before
// multiplying, so 3,000,000,000 times 2 gives 6,000,000,000 instead of wrapping at 32 bits.
bool MarketItem::IsPurchasePossible(std::uint32_t price, std::uint32_t count) const {
  return Markets().IsOpened() && count <= std::numeric_limits<std::uint32_t>::max() - holding_.Count &&
         Self().CheckGoods(Currency::Gold, std::int64_t{price} * count);
}

void MarketItem::Purchase(std::uint32_t price, std::uint32_t count) {
  // Stock and gold follow the number that Buy returns, not the number asked for.
  const std::uint32_t taken = holding_.Buy(price, count);
  count_ = GetCount() - std::min(taken, GetCount());
  Self().DecreaseGoods(Currency::Gold, std::int64_t{price} * taken);
}

MarketSale MarketItem::Sell(std::uint32_t price, std::uint32_t count, float taxRate) {
  const MarketSale sale = SellInMarket(holding_, price, count, taxRate);
  count_ += sale.Count;
  if (sale.Count > 0) Self().IncreaseGoods(Currency::Gold, sale.Gold, true);
  return sale;
}

Market::Market(std::int32_t marketOpenId, std::uint64_t openTime)
    : row_(MarketRows().GetMarketOpen(marketOpenId)), id_(marketOpenId), openTime_(openTime) {}

std::uint64_t Market::GetCloseTime() const { return openTime_ + (row_ ? row_->GetOpenDuration() : 0); }

// During a pause, the clock stands still at pauseTime_. A market that closes at 1000 and is paused
// at 900 keeps 100 seconds; resumed at 930, it gets 30 seconds of pause added, closes at 1030 and
// still has 100 left.
std::uint64_t Market::GetCloseRemainTime() const {
  const std::uint64_t close = GetCloseTime() + pauseDuration_;
  const std::uint64_t now = isPaused_ ? std::uint64_t{pauseTime_} : Timer::GetUnixTime();
  return close > now ? close - now : 0;
}

void Market::Pause() {
  // A second call must not move pauseTime_, or the time already paused would be lost.
  if (isPaused_) return;
  pauseTime_ = Timer::GetUnixTime();
  isPaused_ = true;
}

void Market::Resume() {
  if (!isPaused_) return;
  const std::uint64_t now = Timer::GetUnixTime();
  // If the clock was set back, the pause adds nothing instead of wrapping to a huge duration.
  if (now > pauseTime_) pauseDuration_ += now - pauseTime_;
  isPaused_ = false;
}

void Market::SetMarketData(const MarketDataResponse& answer) {
  SetIncome(answer.MarketIncome);
  SetTax(static_cast<std::uint64_t>(std::max<std::int64_t>(answer.TaxGold, 0)));
  if (GetIncome() != 0 || GetTax() != 0) SetShowResult(true);

  // The items have to exist before prices, purchases and unlocks are applied, because these look
  // them up by id and skip unknown ones. Sorting comes last, since it depends on the locks.
  RemoveAllMarketItem();
  for (const Proto_MarketItemInfo& info : answer.MarketItemList)
    AddMarketItem(MarketItem(info.ItemId, ToUnsigned(info.Amount), info.Lock, ToUnsigned(info.CashPrice),
                             ToUnsigned(info.DefaultPrice)));
  ChangePrices(answer.MarketItemList);
  for (const Proto_MarketUserItemInfo& info : answer.PurchaseItemList) {
    if (MarketItem* item = GetMarketItem(info.ItemId))
      item->SetPurchase(ToUnsigned(info.Amount), ToUnsigned(info.Price));
    SetShowResult(true);
  }
  for (const std::int32_t id : answer.UnLockItemList) {
    if (MarketItem* item = GetMarketItem(id)) item->Unlock();
    SetShowResult(true);
  }
  SortMarketItemIdList();
}

void Market::ChangePrices(const std::vector<Proto_MarketItemInfo>& infos) {
  for (const Proto_MarketItemInfo& info : infos)
    if (MarketItem* item = GetMarketItem(info.ItemId))
      item->ChangePriceData(ToUnsigned(info.Amount), ToUnsigned(info.BeforePrice), ToUnsigned(info.CurrentPrice),
                            PriceEvent{info.PriceEvent});
}

void Market::AddMarketItem(const MarketItem& item) {
  // A repeated id keeps the first item and isn't listed twice, so SellAllMarketItem visits each
  // item once.
  if (items_.try_emplace(item.GetId(), item).second) itemIds_.push_back(item.GetId());
}

MarketItem* Market::GetMarketItem(std::int32_t id) {
  const auto item = items_.find(id);
  return item == items_.end() ? nullptr : &item->second;
}

void Market::RemoveAllMarketItem() {
  items_.clear();
  itemIds_.clear();
}

void Market::SortMarketItemIdList() {
  const auto rank = [&](std::int32_t id) {
    const MarketItem& item = items_.at(id);
    // False sorts before true, so unlocked items come first, by default price, and locked ones
    // follow, by gem price. Unlocked items at 80 and 50 and one locked for 5 gems end up as 50,
    // 80, 5.
    return std::tuple(item.IsLocked(), item.IsLocked() ? item.GetUnlockGemPrice() : item.GetDefaultPrice());
  };
  std::stable_sort(itemIds_.begin(), itemIds_.end(),
                   [&](std::int32_t first, std::int32_t second) { return rank(first) < rank(second); });
}

void Market::PurchaseMarketItem(std::int32_t id, std::uint32_t count, std::uint32_t price) {
  MarketItem* item = GetMarketItem(id);
  if (!item || count == 0) return;
  item->Purchase(price, count);
  SetShowResult(true);
}

void Market::SellMarketItem(std::int32_t id, std::uint32_t count, std::uint32_t price) {
  MarketItem* item = GetMarketItem(id);
  if (!item) return;
  const MarketSale sale = item->Sell(price, count, GetDefaultTax());
  income_ += sale.Income;
  // The sum stops at the largest value instead of wrapping around to a small tax.
  tax_ = sale.Tax > std::numeric_limits<std::uint64_t>::max() - tax_ ? std::numeric_limits<std::uint64_t>::max()
                                                                     : tax_ + sale.Tax;
}

// Selling neither adds nor removes entries in items_ or itemIds_, so the loop can run over the
// list directly.
void Market::SellAllMarketItem() {
  for (const std::int32_t id : itemIds_) {
    const MarketItem& item = items_.at(id);
    SellMarketItem(id, item.GetPurchaseCount(), item.GetCurrentPrice());
  }
}

float Market::GetDefaultTax() const { return row_ ? row_->GetDefaultTaxInMarket() : 0; }

bool Market::IsTutorial() const { return id_ == MarketRows().GetLastMarketOpenId(); }

}  // namespace talvora
