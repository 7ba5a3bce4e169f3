/*
 * Opens the village's market, refreshes its goods and prices, trades in it, and settles its income
 * after it has closed. The market held by Markets() can close between a request and its reply, so
 * handlers that need it look it up again instead of keeping a pointer. Buying and selling are
 * checked against the client's data and send the price that the client knows, but book the price
 * from the answer. FetchMarketResult finally replaces the client's gold and income with the
 * server's figures.
 */
#include "client/actions/trade/Market.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/actions/trade/Shop.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/protocol/messages/gameplay/Market.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/trade/MarketManager.hpp"
#include "client/state/village/InventoryState.hpp"

namespace talvora::Actions {
namespace {

// Returns null if the market is closed, which the checks below turn into WrongState. The result
// points into the market's own data, so don't keep it across a request.
const MarketState::MarketItem* FindMarketItem(std::int32_t goodId) {
  return Markets().IsClosed() ? nullptr : Markets().Get()->GetMarketItem(goodId);
}

MarketGood MarketGoodOf(const MarketState::MarketItem& good) {
  return {.IsLocked = good.IsLocked(),
          .Price = good.GetCurrentPrice(),
          .UnlockPrice = good.GetUnlockGemPrice(),
          .OnOffer = good.GetCount(),
          .Held = good.GetPurchaseCount()};
}

// Shows no alert if the server has just closed the market, because the market's screen will show this anyway.
AskOptions TradeOptions() { return {.ShowWaiting = true, .Alerts = {{NetworkResultCode::EXPIRED, ""}}}; }

// The good must exist in an open market, because the lookup is dereferenced without a test.
// BuyAtMarket and SellAtMarket ensure this by running their checks directly before.
template <class Request>
Request MakeTradeRequest(std::int32_t goodId, std::uint32_t count) {
  Request request;
  request.Time = Timer::Now();
  request.ItemId = goodId;
  request.Amount = static_cast<std::int32_t>(count);
  request.Price = static_cast<std::int32_t>(FindMarketItem(goodId)->GetCurrentPrice());
  return request;
}

}  // namespace

Verdict CanOpenMarket() { return CanOpenMarket(Markets().GetMarketOpenRequiredItemId()); }

Reply<> OpenMarket() {
  if (const Verdict verdict = CanOpenMarket(); !verdict) return LogAndRefuse(verdict);
  MarketCreateRequest request;
  request.Time = Timer::Now();
  request.ItemId = Markets().GetMarketOpenRequiredItemId();
  return Ask(request, {.IsOnErrorRestart = true, .ShowWaiting = true}, [](const MarketCreateResponse& answer) {
    // The opening and the day's count use the same server time, so they can't fall on different
    // days.
    const auto time = static_cast<std::uint64_t>(answer.MarketTime);
    Markets().OpenMarket(answer.MarketId, time);
    Markets().SetTodayNormalOpenCount(answer.MarketTodayCount, Timer::ConvertUnixTimeToLocalDateTime(time));
    // Looks up the item by the id of the market that the server opened, not by the item id that
    // was requested. Without a row, nothing is removed.
    if (const auto row = MarketRows().GetMarketOpen(answer.MarketId)) Items().RemoveItem(row->GetRequiredItemId(), 1);
  });
}

Reply<> FetchMarket(bool sendImmediately) {
  if (!Markets().IsOpened()) return Refused<>(NetworkResultCode::METHOD_NOT_ALLOWED);  // not logged: normal at startup
  MarketDataRequest request;
  request.Time = Timer::Now();
  const bool isTutorial = Markets().Get()->IsTutorial();
  // The flag is read once and captured, so Resume runs exactly when Pause did, even if the request
  // fails or the market changes in the meantime.
  if (isTutorial) Markets().Pause();
  const auto show = [](const MarketDataResponse& answer) {
    // An answer that arrives after the market has closed is dropped.
    if (!Markets().IsClosed()) Markets().Get()->SetMarketData(answer);
  };
  const AskOptions options{
      .SendImmediately = sendImmediately, .ShowWaiting = sendImmediately, .ShowAlert = sendImmediately};
  return Ask(request, options, show).map([isTutorial](const Outcome<>& outcome) {
    if (isTutorial) Markets().Resume();
    return outcome;
  });
}

Reply<> FetchMarketPrices() {
  if (Markets().IsClosed()) return LogAndRefuse();
  MarketItemListRequest request;
  request.Time = Timer::Now();
  return Ask(request, {.ShowWaiting = true}, [](const MarketItemListResponse& answer) {
    if (!Markets().IsClosed()) Markets().Get()->ChangePrices(answer.MarketItemList);
  });
}

Verdict CanBuyAtMarket(std::int32_t goodId, std::uint32_t count) {
  const auto* good = FindMarketItem(goodId);
  // WrongState stands for both a closed market and a good that it doesn't have.
  return good ? CanBuyAtMarket(MarketGoodOf(*good), count) : Verdict{Reason::WrongState};
}

Reply<> BuyAtMarket(std::int32_t goodId, std::uint32_t count) {
  if (const Verdict verdict = CanBuyAtMarket(goodId, count); !verdict) return LogAndRefuse(verdict);
  return Ask(MakeTradeRequest<MarketPurchaseRequest>(goodId, count), TradeOptions(),
             [goodId, count](const MarketPurchaseResponse& answer) {
               // The price in the answer is for one unit: without a market, 3 units at 20 take 60
               // gold. With a market, PurchaseMarketItem does the booking.
               if (auto* market = Markets().Get())
                 market->PurchaseMarketItem(goodId, count, static_cast<std::uint32_t>(answer.Price));
               else  // the market has closed, but the server has charged the gold
                 Self().DecreaseGoods(Currency::Gold, std::int64_t{answer.Price} * count);
             });
}

Verdict CanSellAtMarket(std::int32_t goodId, std::uint32_t count) {
  const auto* good = FindMarketItem(goodId);
  return good ? CanSellAtMarket(MarketGoodOf(*good), count) : Verdict{Reason::WrongState};
}

Reply<> SellAtMarket(std::int32_t goodId, std::uint32_t count) {
  if (const Verdict verdict = CanSellAtMarket(goodId, count); !verdict) return LogAndRefuse(verdict);
  return Ask(MakeTradeRequest<MarketSellRequest>(goodId, count), TradeOptions(),
             [goodId, count](const MarketSellResponse& answer) {
               // If the market has closed, no gold is credited here. FetchMarketResult sets the
               // gold from the server's amount.
               if (auto* market = Markets().Get())
                 market->SellMarketItem(goodId, count, static_cast<std::uint32_t>(answer.Price));
             });
}

Verdict CanUnlockAtMarket(std::int32_t goodId) {
  const auto* good = FindMarketItem(goodId);
  return good ? CanUnlockAtMarket(MarketGoodOf(*good)) : Verdict{Reason::WrongState};
}

Reply<> UnlockAtMarket(std::int32_t goodId) {
  if (const Verdict verdict = CanUnlockAtMarket(goodId); !verdict) return LogAndRefuse(verdict);
  MarketUnLockRequest request;
  request.ItemId = goodId;
  // Spend the gems even if the market has closed in the meantime, because the server has already charged them.
  return Ask(request, TradeOptions(),
             [goodId, price = FindMarketItem(goodId)->GetUnlockGemPrice()](const MarketUnLockResponse&) {
               // The price was captured before the request, while the good could still be looked
               // up.
               Self().DecreaseGoods(Currency::Gem, price);
               auto* market = Markets().Get();
               if (auto* good = market ? market->GetMarketItem(goodId) : nullptr) good->Unlock();
             });
}

Reply<> FetchMarketResult(bool sendImmediately) {
  if (!Markets().IsMarketRewardExist()) return LogAndRefuse();
  const AskOptions options{
      .SendImmediately = sendImmediately, .ShowWaiting = sendImmediately, .ShowAlert = sendImmediately};
  return Ask(MarketResultRequest(), options, [](const MarketResultResponse& answer) {
    // The server's amount includes gold that the client hasn't credited yet, because it is still flying or belongs to a
    // purchase in progress.
    const std::int64_t gold = answer.Gold - Self().CheckGoodsPending(Currency::Gold) - Bought::PendingGold();
    // The client has already counted the income that it calculated itself, possibly from outdated prices. Count only
    // the difference from the server's income.
    const auto gainOf = [](std::int64_t income) { return std::max<std::int64_t>(income, 0); };
    // If the server reports 1000, 100 are still flying and 50 belong to a purchase, then gold is
    // 850. If the client shows 900, the count here is -50.
    if (gold < Self().Gold())  // SetGold only counts increases
      Count(ActionTypes::MONEY_ACQUIRED, static_cast<std::int32_t>(Currency::Gold), gold - Self().Gold());
    // If the client calculated 300 and the server reports 280, this is -20 and corrects the
    // earlier count. A loss counts as 0, so 40 on the client and -30 from the server give -40.
    const auto more = gainOf(answer.MarketIncome) - gainOf(Markets().GetMarketReward().GetIncome());
    if (more != 0 && !Markets().HadClosedBeforeStart()) Count(ActionTypes::Gold_Gain_FromTradeMarket, -1, more);
    // The gold and the reward are replaced only now, because the counts above compare the server's
    // figures with the old ones.
    Self().SetGold(gold);
    // From here on, FetchMarketResult refuses until the flag is set again.
    Markets().SetMarketRewardExist(false);
    // A negative tax is raised to 0 before the cast, because as an unsigned number it would become
    // huge.
    Markets().SetMarketReward(answer.MarketIncome,
                              static_cast<std::uint64_t>(std::max<std::int64_t>(answer.TaxGold, 0)));
  });
}

}  // namespace talvora::Actions
