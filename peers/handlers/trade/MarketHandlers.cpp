/*
 * Runs the village market, where the player trades goods at prices that change in steps. Open
 * stores the market's id and opening time in the record and clears the session's Trades, Takings
 * and PracticeClock. Later requests get a new Opening made from these, which works out goods,
 * prices and the closing time afresh. Once the time is up, EndMarket sells the remaining goods and
 * moves the totals to Takings. GetMarketResult hands them out once and then sets the market's id
 * to 0, after which a new market has to be opened.
 */
#include <algorithm>
#include <cmath>

#include "client/masterdata/ColumnText.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/protocol/messages/gameplay/Market.hpp"
#include "client/protocol/messages/masterdata/Market.hpp"
#include "client/scripts/EventNames.hpp"
#include "client/state/rules/PlayerView.hpp"
#include "client/state/rules/Trading.hpp"
#include "client/state/rules/checks/Trade.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/player/PlayerHandlers.hpp"
#include "peers/player/Require.hpp"
#include "peers/player/StoredMessage.hpp"
#include "pipeline/world/SampleWorld.hpp"

namespace talvora {
namespace {

using ActionTypes = ActingPlayer::ActionTypes;

// The goods that the player has bought and unlocked since the market opened, and the last prices that the player has
// seen.
struct Trades final : StoredMessage<MarketDataResponse> {
  static constexpr const char* Name = "market trades";
};

// The income and tax of the player's last market, kept until the client fetches them.
struct Takings final : StoredMessage<MarketResultResponse> {
  static constexpr const char* Name = "market outcome";
};

// How many seconds the tutorial's market has run. The client pauses this market without telling the server, so this
// clock only advances when the client requests new prices. The market therefore never closes too early.
struct PracticeClock final : StoredMessage<MarketItemListRequest> {
  static constexpr const char* Name = "practice market clock";
};

// The village market that the player has opened.
class Opening {
 public:
  Opening(ActingPlayer& player, const Master_MarketItems& goods) : player_(player), goods_(goods) {
    const MarketResultValueResponse& market = player.Record.Market;
    row_ = MarketRows().GetMarketOpen(market.MarketId);
    if (!row_) throw Refusal(NetworkResultCode::MISSING_OBJECT, "the market is closed");
    // Widened to 64 bits, so that the sum can't overflow. A market opened at 1000 for 300 seconds
    // is over from 1300 on.
    end_ = std::int64_t{market.MarketTime} + row_->GetOpenDuration();
  }

  bool IsOver() const { return player_.Session.Now >= end_; }
  // The tutorial's market is the one with the last id.
  bool IsPractice() const { return row_->GetId() == MarketRows().GetLastMarketOpenId(); }
  void AdvancePracticeClock() const {
    // Moves the clock on by one price step. Elapsed is the smaller of the real time and this
    // clock, so the clock gets at most one step ahead of real time. With steps of 30 seconds, a
    // clock at 30 and 100 real seconds, it becomes 60; after only 20 real seconds, it becomes 50.
    if (IsPractice()) PracticeSeconds() = static_cast<std::int32_t>(Elapsed() + PriceChangeSeconds());
  }
  // The full name is needed because this method hides the type Trades. The method is const, but
  // the data it returns belongs to the session and can be changed through it.
  MarketDataResponse& Trades() const { return player_.Session.State<talvora::Trades>().Data; }

  // Calculates the list anew on each call, without changing the prices that the player was last
  // told. Locked and sold-out goods are included, marked by Lock and an Amount of 0.
  std::vector<Proto_MarketItemInfo> Goods() const {
    std::vector<Proto_MarketItemInfo> infos;
    for (const Master_MarketItem& good : goods_.Data) {
      const std::vector<std::int32_t> markets = ParseIds(good.MarketId, ";");
      if (good.Active != 0 && std::ranges::count(markets, row_->GetId()) > 0) infos.push_back(MakeItemInfo(good));
    }
    return infos;
  }
  // Stores the list as the prices last told to the player, which DeterminePrice and EndMarket rely
  // on. Call it only when the list goes to the client.
  const std::vector<Proto_MarketItemInfo>& RefreshGoods() const { return Trades().MarketItemList = Goods(); }

  // Refuses the request if this market doesn't sell the item.
  Proto_MarketItemInfo RequireItemOnSale(std::int32_t id) const {
    for (const Proto_MarketItemInfo& info : Goods())
      if (info.ItemId == id) return info;
    throw Refusal(NetworkResultCode::MISSING_OBJECT, "this market doesn't trade the item");
  }

  // Adds an empty holding if the player has none, so a first purchase needs no special case. The
  // reference may become invalid when another holding is added.
  Proto_MarketUserItemInfo& HoldingOf(std::int32_t id) const {
    auto& holdings = Trades().PurchaseItemList;
    const auto found = std::ranges::find(holdings, id, &Proto_MarketUserItemInfo::ItemId);
    if (found != holdings.end()) return *found;
    Proto_MarketUserItemInfo& holding = holdings.emplace_back();
    holding.ItemId = id;
    return holding;
  }

  // Returns the current price. If the price has just changed, accepts the old one from a player who hasn't seen the
  // change yet.
  std::int32_t DeterminePrice(const Proto_MarketItemInfo& good, std::int32_t stated) const {
    constexpr std::int64_t Grace = 3;  // seconds
    // With price changes every 60 seconds, 122 seconds after the opening is still fresh (122 % 60
    // = 2), but 123 seconds isn't. Practice prices change only when the client asks for them, so
    // they need no grace.
    const bool isFresh = !IsPractice() && Elapsed() % PriceChangeSeconds() < Grace;
    auto& told = Trades().MarketItemList;
    const auto last = std::ranges::find(told, good.ItemId, &Proto_MarketItemInfo::ItemId);
    if (last == told.end()) return good.CurrentPrice;
    // The old price must be both the price of the previous step and the one last told to this
    // player. If the price rose from 100 to 110 two seconds ago, a player who was told 100 still
    // trades at 100. Otherwise the current price applies, whatever the client stated, and counts
    // as told from then on.
    if (isFresh && stated == good.BeforePrice && stated == last->CurrentPrice) return stated;
    return last->CurrentPrice = good.CurrentPrice;
  }

 private:
  // At least 1, because Elapsed is divided by it.
  std::int64_t PriceChangeSeconds() const { return std::max(row_->GetPriceChangeDuration(), 1); }
  std::int32_t& PracticeSeconds() const { return player_.Session.State<PracticeClock>().Data.Time; }
  std::int64_t Elapsed() const {
    // Time stops at the closing, so prices don't change after it. For a market open from 1000 to
    // 1300, this gives 300 at 1500.
    const std::int64_t seconds = std::min(player_.Session.Now, end_) - player_.Record.Market.MarketTime;
    return IsPractice() ? std::min<std::int64_t>(seconds, PracticeSeconds()) : seconds;
  }

  Proto_MarketItemInfo MakeItemInfo(const Master_MarketItem& good) const {
    const auto item = ItemRows().GetItem(good.ItemId);
    // Goods of the market's own group can be bought from the start. The others stay locked until
    // Unlock adds them to the list.
    const bool isOpen = good.ItemGroupId == static_cast<std::int32_t>(row_->GetOpenItemGroupId());
    const auto& unlocked = Trades().UnLockItemList;
    Proto_MarketItemInfo info;
    info.ItemId = good.ItemId;
    // PriceAt reads ItemId and DefaultPrice from `info`, so both must be set before the calls
    // below. Goods without an item row get the price 1.
    info.DefaultPrice = item ? static_cast<std::int32_t>(item->GetSellPrice()) : 1;
    const std::int64_t step = Elapsed() / PriceChangeSeconds();
    info.CurrentPrice = PriceAt(info, step);
    // The first step has no earlier price, so both prices are the same there.
    info.BeforePrice = PriceAt(info, std::max<std::int64_t>(step - 1, 0));
    info.PriceEvent = static_cast<std::int32_t>(PriceEventAt(info, step));
    constexpr std::int32_t GoldForGem = 50;
    // The price for unlocking in gems, at least 1. A usual price of 120 gives 1 + 120 / 50 = 3.
    info.CashPrice = 1 + info.DefaultPrice / GoldForGem;
    info.Lock = !isOpen && std::ranges::count(unlocked, good.ItemId) == 0;
    // What the player holds is missing from the offer and returns to it when sold. With a supply
    // of 20 and 5 held, 15 are left.
    info.Amount = std::max(good.Supply_Default - CountHeld(good.ItemId), 0);
    return info;
  }

  // Unlike HoldingOf, this adds no entry, so listing the goods leaves the holdings unchanged.
  std::int32_t CountHeld(std::int32_t id) const {
    for (const Proto_MarketUserItemInfo& holding : Trades().PurchaseItemList)
      if (holding.ItemId == id) return holding.Amount;
    return 0;
  }

  // The price follows two waves around the usual price, so players who watch it can make a profit. The waves differ for
  // each item and each opening of the market.
  std::int32_t PriceAt(const Proto_MarketItemInfo& good, std::int64_t step) const {
    constexpr double Long = 0.35, LongSwing = 0.3, Short = 1.1, ShortSwing = 0.15;
    // Depends only on the opening time and the item, so the price of any step can be calculated
    // again at any time and needn't be stored.
    const double phase = std::fmod(static_cast<double>(player_.Record.Market.MarketTime) + good.ItemId * 7.0, 1000);
    const double time = static_cast<double>(step);
    // The swings add up to 0.45 at most, so a usual price of 100 stays between 55 and 145.
    const double factor = 1 + LongSwing * std::sin(time * Long + phase) + ShortSwing * std::sin(time * Short - phase);
    return std::max(static_cast<std::int32_t>(std::lround(good.DefaultPrice * factor)), 1);
  }

  // Returns None unless the price is far from the usual one, or has risen or fallen three times in a row.
  MarketTables::MarketOpen::PriceEvent PriceEventAt(const Proto_MarketItemInfo& good, std::int64_t step) const {
    using enum MarketTables::MarketOpen::PriceEvent;
    constexpr double Crisis = 0.4, Remarkable = 0.3;
    constexpr int Streak = 3;
    // The distance from the usual price as a share of it: 130 instead of 100 gives about 0.3, and
    // 60 gives about -0.4. The divisor is at least 1 to avoid dividing by zero.
    const double away = PriceAt(good, step) / std::max<double>(good.DefaultPrice, 1) - 1;
    if (std::abs(away) >= Crisis) return away > 0 ? PriceTooHighCrisis : PriceTooLowCrisis;
    if (std::abs(away) >= Remarkable) return away > 0 ? PriceRatioHigh : PriceRatioLow;
    int rises = 0, falls = 0;
    // Compares the last three steps with the ones before them and stops at step 0, which has no
    // predecessor. A streak is therefore possible from step 3 on, and an unchanged price breaks
    // it.
    for (std::int64_t at = step; at > 0 && at > step - Streak; --at) {
      rises += PriceAt(good, at) > PriceAt(good, at - 1);
      falls += PriceAt(good, at) < PriceAt(good, at - 1);
    }
    return rises == Streak ? PriceUpContinuously : falls == Streak ? PriceDownContinuously : None;
  }

  ActingPlayer& player_;
  // Only a reference, so the table must outlive this object. An Opening lasts for a single
  // request.
  const Master_MarketItems& goods_;
  RowPtr<MarketTables::MarketOpen> row_;
  std::int64_t end_ = 0;
};

RowPtr<MarketTables::MarketOpen> RequireMarketForTicket(const ActingPlayer& player, std::int32_t ticket) {
  const auto& events = player.Record.Events.Events.GameEventData;
  // Without a ticket, a player in the market tutorial gets the practice market. Otherwise, the
  // lowest id whose required item matches wins, so ticket 0 finds the first market that requires
  // no item.
  if (ticket == 0 && std::ranges::count(events, EventIds::MarketTutorial, &GameEventSystem::GameEvent::ID) > 0)
    return MarketRows().GetMarketOpen(MarketRows().GetLastMarketOpenId());
  for (std::int32_t id = 1; id <= MarketRows().GetLastMarketOpenId(); ++id) {
    auto row = MarketRows().GetMarketOpen(id);
    if (row && row->GetRequiredItemId() == ticket) return row;
  }
  throw Refusal(NetworkResultCode::MISSING_MASTER_DATA, "no market opens for this item");
}

void Open(ActingPlayer& player, const MarketCreateRequest& request, MarketCreateResponse& answer) {
  Require(Actions::CanOpenMarket(request.ItemId));
  MarketResultValueResponse& market = player.Record.Market;
  // Comes before the ticket is taken, so a ticket that opens no market isn't used up.
  const auto row = RequireMarketForTicket(player, request.ItemId);
  market.MarketTodayCount = Acting().GetFreeMarketsOpenedToday();
  if (request.ItemId != 0)
    player.RemoveItem(request.ItemId, 1);
  else
    ++market.MarketTodayCount;
  market.MarketId = row->GetId();
  market.MarketTime = static_cast<std::int32_t>(player.Session.Now);
  // The new market must start without old goods, unlocked items or totals. Takings matters most:
  // if it kept a market id, EndMarket would consider the new market settled and never sell its
  // goods.
  player.Session.State<Trades>().Data = {};
  player.Session.State<Takings>().Data = {};
  player.Session.State<PracticeClock>().Data = {};
  answer.MarketId = market.MarketId;
  answer.MarketTime = market.MarketTime;
  answer.MarketTodayCount = market.MarketTodayCount;
}

void CheckMarketIsOpen(const Opening& opening) {
  // The practice market is exempt, because IsOver goes by real time and the client may have paused
  // that market.
  if (opening.IsOver() && !opening.IsPractice()) throw Refusal(NetworkResultCode::EXPIRED, "the market has closed");
}

MarketHolding ToMarketHolding(const Proto_MarketUserItemInfo& holding) {
  return {static_cast<std::uint32_t>(holding.Amount), static_cast<std::uint32_t>(holding.Price)};
}

void Buy(ActingPlayer& player, const Opening& opening, const MarketPurchaseRequest& request,
         MarketPurchaseResponse& answer) {
  CheckMarketIsOpen(opening);
  const Proto_MarketItemInfo good = opening.RequireItemOnSale(request.ItemId);
  answer.Price = opening.DeterminePrice(good, request.Price);
  Require(
      Actions::CanBuyAtMarket({.IsLocked = good.Lock, .Price = answer.Price, .OnOffer = good.Amount}, request.Amount));
  player.Pay(Currency::Gold, std::int64_t{answer.Price} * request.Amount);
  // Fetched after the checks and the payment, so a refused purchase leaves no empty holding
  // behind.
  Proto_MarketUserItemInfo& record = opening.HoldingOf(request.ItemId);
  MarketHolding holding = ToMarketHolding(record);
  holding.Buy(static_cast<std::uint32_t>(answer.Price), static_cast<std::uint32_t>(request.Amount));
  record.Amount = static_cast<std::int32_t>(holding.Count);
  record.Price = static_cast<std::int32_t>(holding.UnitPrice);
  answer.ItemId = request.ItemId;
  // `good` was made before the purchase, so the bought pieces have to be subtracted here.
  answer.MarketItemAmount = good.Amount - request.Amount;
  answer.PurchaseItemAmount = record.Amount;
  answer.UnitPrice = record.Price;
  answer.Gold = player.Record.User.Gold;
}

// Shared by Sell and EndMarket. The gold is paid at once, while income and tax add up in Trades
// until the market ends. The caller must make sure that the player holds the amount.
void SellPieces(ActingPlayer& player, Proto_MarketUserItemInfo& record, std::int32_t amount, std::int32_t price) {
  const auto row = MarketRows().GetMarketOpen(player.Record.Market.MarketId);
  MarketDataResponse& trades = player.Session.State<Trades>().Data;
  MarketHolding holding = ToMarketHolding(record);
  const MarketSale sale = SellInMarket(holding, static_cast<std::uint32_t>(price), static_cast<std::uint32_t>(amount),
                                       row->GetDefaultTaxInMarket());
  record.Amount = static_cast<std::int32_t>(holding.Count);
  player.IncreaseGoods(Currency::Gold, sale.Gold);
  trades.MarketIncome += sale.Income;
  trades.TaxGold += static_cast<std::int64_t>(sale.Tax);
}

void Sell(ActingPlayer& player, const Opening& opening, const MarketSellRequest& request, MarketSellResponse& answer) {
  CheckMarketIsOpen(opening);
  const Proto_MarketItemInfo good = opening.RequireItemOnSale(request.ItemId);
  Proto_MarketUserItemInfo& record = opening.HoldingOf(request.ItemId);
  Require(Actions::CanSellAtMarket({.Held = record.Amount}, request.Amount));
  answer.Price = opening.DeterminePrice(good, request.Price);
  SellPieces(player, record, request.Amount, answer.Price);
  answer.ItemId = request.ItemId;
  answer.PurchaseItemAmount = record.Amount;
  // Calculated anew, because the sold pieces are on offer again: with 15 on offer, selling 2
  // usually gives 17.
  answer.MarketItemAmount = opening.RequireItemOnSale(request.ItemId).Amount;
  answer.MarketIncome = opening.Trades().MarketIncome;
  answer.Gold = player.Record.User.Gold;
}

void GetMarketResult(ActingPlayer& player, const Opening& opening, MarketResultResponse& answer) {
  if (!opening.IsOver()) throw Refusal(NetworkResultCode::NOT_COMPLETE_YET);
  // Does nothing if the request hook has already settled the market. The practice market is left
  // out there, so it is settled here.
  EndMarket(player);
  // Emptied while being read, so the result is handed out once.
  answer = std::exchange(player.Session.State<Takings>().Data, {});
  answer.Gold = player.Record.User.Gold;
  player.Record.Market.MarketId = 0;
}

void Unlock(ActingPlayer& player, const Opening& opening, const MarketUnLockRequest& request,
            MarketUnLockResponse& answer) {
  CheckMarketIsOpen(opening);
  const Proto_MarketItemInfo good = opening.RequireItemOnSale(request.ItemId);
  Require(Actions::CanUnlockAtMarket({.IsLocked = good.Lock, .UnlockPrice = good.CashPrice}));
  player.Pay(Currency::Gem, good.CashPrice);
  // MakeItemInfo looks the item up in this list, so it is unlocked from the next calculation on.
  opening.Trades().UnLockItemList.push_back(request.ItemId);
  answer.ItemId = request.ItemId;
  answer.Gem = player.Record.User.Gem;
}

}  // namespace

// Settles a market whose time is up and does nothing in other cases, so it can be called at any
// time and repeatedly. The request hook, GetMarketResult and reward claims rely on this.
void EndMarket(ActingPlayer& player) {
  const MarketResultValueResponse& market = player.Record.Market;
  const auto row = MarketRows().GetMarketOpen(market.MarketId);
  if (!row || player.Session.Now < std::int64_t{market.MarketTime} + row->GetOpenDuration()) return;
  MarketResultResponse& takings = player.Session.State<Takings>().Data;
  // A market id in Takings marks the market as settled. Without this check, a second call would
  // count the whole income again.
  if (takings.MarketId != 0) return;
  MarketDataResponse& trades = player.Session.State<Trades>().Data;
  for (Proto_MarketUserItemInfo& record : trades.PurchaseItemList) {
    // Remaining goods are sold at the price last told to the player, which is the one the client
    // knows.
    const auto good = std::ranges::find(trades.MarketItemList, record.ItemId, &Proto_MarketItemInfo::ItemId);
    if (good != trades.MarketItemList.end()) SellPieces(player, record, record.Amount, good->CurrentPrice);
  }
  if (trades.MarketIncome > 0) player.Count(ActionTypes::Gold_Gain_FromTradeMarket, -1, trades.MarketIncome);
  takings.MarketId = market.MarketId;
  takings.MarketIncome = trades.MarketIncome;
  takings.TaxGold = trades.TaxGold;
}

void AddMarketHandlers(PlayerHandlers& handlers, std::shared_ptr<const SampleWorld> content) {
  const auto& goods = static_cast<const Master_MarketItems&>(*content->table("marketitem"));
  // Captures `content` to keep it alive, because `goods` is part of it.
  const auto in = [content, &goods](auto act) {
    // Makes an Opening for each request, so requests without an open market are refused before the
    // handler runs.
    return [content, &goods, act](ActingPlayer& player, const auto& request, auto& answer) {
      act(player, Opening(player, goods), request, answer);
    };
  };
  handlers.AddRequestHook([](ActingPlayer& player) {
    // Settles an expired market even if the client doesn't ask for its result. The practice market
    // is left out, because it may be paused on the client.
    if (player.Record.Market.MarketId != MarketRows().GetLastMarketOpenId()) EndMarket(player);
  });
  // Not wrapped in `in`, because an Opening can't be made before there is a market.
  handlers.On<MarketCreateRequest>(Open);
  handlers.On<MarketDataRequest>(in([](ActingPlayer&, const Opening& opening, const auto&, MarketDataResponse& answer) {
    opening.RefreshGoods();
    answer = opening.Trades();
  }));
  handlers.On<MarketItemListRequest>(
      in([](ActingPlayer&, const Opening& opening, const auto&, MarketItemListResponse& answer) {
        // The clock must advance first, or the list would still show the prices of the previous
        // step.
        opening.AdvancePracticeClock();
        answer.MarketItemList = opening.RefreshGoods();
      }));
  handlers.On<MarketPurchaseRequest>(in(Buy));
  handlers.On<MarketSellRequest>(in(Sell));
  handlers.On<MarketResultRequest>(in([](ActingPlayer& player, const Opening& opening, const auto&,
                                         MarketResultResponse& answer) { GetMarketResult(player, opening, answer); }));
  handlers.On<MarketUnLockRequest>(in(Unlock));
}

}  // namespace talvora
