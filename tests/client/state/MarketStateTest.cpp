/*
 * Drives the market and the player's sales stand through their state objects and checks gold,
 * rewards, counters and slot contents. The market tests open the village market or hand in a
 * server answer, move game time with pass, and read the outcome from the shared manager and the
 * player. The stand test needs no passing time: it feeds in records and inspects the lists built
 * from them.
 */
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/protocol/messages/gameplay/Market.hpp"
#include "client/protocol/messages/gameplay/PlayerData.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/rules/checks/Trade.hpp"
#include "client/state/trade/MarketManager.hpp"
#include "client/state/trade/StandState.hpp"
#include "tests/client/state/StateTest.hpp"
#include "tests/support/SampleIds.hpp"

namespace talvora {
namespace {

class MarketStateTest : public StateTest {
 protected:
  static constexpr std::int32_t VillageMarket = 1;

  MarketManager& market() { return MarketManager::Instance(); }
  // A price in gems also locks the good, so goods made with the default of zero gems are unlocked.
  static Proto_MarketItemInfo good(std::int32_t id, std::int32_t price, std::int32_t gems = 0) {
    Proto_MarketItemInfo info;
    info.ItemId = id;
    info.Amount = 200;
    info.CurrentPrice = info.DefaultPrice = price;
    info.CashPrice = gems;
    info.Lock = gems > 0;
    return info;
  }
};

TEST_F(MarketStateTest, AClosingMarketSellsTheRemainingGoods) {
  market().OpenMarket(VillageMarket, Start);
  const std::int32_t duration = MarketRows().GetMarketOpen(VillageMarket)->GetOpenDuration();
  MarketDataResponse answer;
  answer.MarketItemList = {good(1, 50), good(2, 20), good(3, 10, 5), good(4, 10, 3)};
  market().Get()->SetMarketData(answer);
  // Unlocked goods come first, at 20 and then 50. The locked ones follow, 3 gems before 5,
  // although their price of 10 is the lowest.
  EXPECT_EQ(market().Get()->GetMarketItemIdList(), (std::vector<std::int32_t>{2, 1, 4, 3}));
  EXPECT_EQ(market().Get()->GetMarketItem(1)->GetCurrentPriceChangeRate(), 0) << "there was no earlier price";

  Self().SetGold(1000);
  // 0x10000 times 0x10000 is 2 to the power of 32, which becomes 0 in 32 bits and would look
  // affordable with 1000 gold.
  EXPECT_FALSE(market().Get()->GetMarketItem(1)->IsPurchasePossible(0x10000, 0x10000))
      << "the total price must not wrap around";
  market().Get()->PurchaseMarketItem(1, 10, 50);
  EXPECT_EQ(Self().Gold(), 500);
  EXPECT_EQ(market().Get()->GetMarketItem(1)->GetCount(), 190u);
  Proto_MarketItemInfo risen = good(1, 100);
  risen.BeforePrice = 50;
  market().Get()->ChangePrices({risen});
  EXPECT_EQ(market().Get()->GetMarketItem(1)->GetCurrentPriceChangeRate(), 1);

  // Paused time must not use up the opening time: after 120 seconds the full duration still
  // remains.
  market().Pause();
  pass(120);
  EXPECT_EQ(market().GetCloseRemainTime(), static_cast<std::uint64_t>(duration));
  market().Resume();
  int closed = 0;
  market().OnClosed.Add([&] { ++closed; });
  // The market is still open one second before the duration ends and closes exactly on it.
  pass(duration - 1);
  EXPECT_TRUE(market().IsOpened());
  pass(1);
  EXPECT_FALSE(market().IsOpened());
  EXPECT_EQ(closed, 1);
  EXPECT_TRUE(market().IsMarketRewardExist());
  // The 10 goods sell at the risen price of 100, so 1000 less 50 tax adds 950 gold. Income also
  // subtracts the 500 paid for them, which leaves 450.
  EXPECT_EQ(Self().Gold(), 500 + 10 * 95);
  EXPECT_EQ(market().GetMarketReward().GetIncome(), 10 * 45);
  EXPECT_EQ(market().GetMarketReward().GetTax(), 50u);
}

TEST_F(MarketStateTest, ANewEntryDoesNotSettleThePreviousMarket) {
  market().OpenMarket(VillageMarket, Start);
  int closed = 0;
  market().OnClosed.Add([&] { ++closed; });
  // Init starts a new entry while the market is still open, and the time then runs one second past
  // its duration.
  GameData::Instance().Init();
  pass(MarketRows().GetMarketOpen(VillageMarket)->GetOpenDuration() + 1);
  EXPECT_EQ(closed, 0);
}

TEST_F(MarketStateTest, OpeningsCountForOneDay) {
  MarketResultValueResponse answer;
  // No market opens for this id, but the count of today's openings is taken from the answer all
  // the same.
  answer.MarketId = 9999;
  answer.MarketTime = Start;
  answer.MarketTodayCount = 2;
  market().SetData(answer);
  EXPECT_FALSE(market().IsOpened());
  EXPECT_EQ(market().GetTodayNormalOpenCount(), 2);
  EXPECT_EQ(Actions::CanOpenMarket(0).Why, Verdict::Reason::AtLimit) << "it opens for free twice a day";
  pass(31 * 24 * 3600);
  EXPECT_EQ(market().GetTodayNormalOpenCount(), 0) << "also on the same day of the next month";

  // MarketTime is still Start, now 31 days back, so this market has already run out when the
  // answer arrives and leaves a reward instead of an open market.
  answer.MarketId = VillageMarket;
  market().SetData(answer);
  EXPECT_TRUE(market().IsMarketRewardExist()) << "it ended while the player was away";
}

TEST_F(MarketStateTest, AStandAlsoHasItsEmptySlots) {
  Self().SetMaxSlotCount(3);
  Proto_Slot offer;
  offer.Status = 2;
  offer.IsAdvertise = 1;
  offer.Price = 1000;
  StandState::SlotRecords records;
  records[1] = offer;
  records[1].SlotId = 1;
  records[5] = offer;
  records[5].SlotId = 5;
  Stands().SetStandSlots(records);
  std::string seen;
  for (const auto& [id, slot] : Stands().GetStandSlots())
    seen += std::to_string(id) + (slot.Status == StandState::StandSlot::SlotStatus::Register ? "+" : "-");
  // A maximum of 3 yields the slots 0 to 2, empty where there is no record. Slot 5 lies beyond the
  // maximum but keeps its place because it has a record.
  EXPECT_EQ(seen, "0-1+2-5+");
  EXPECT_EQ(Actions::CanOffer({.SlotId = 1, .ItemId = sample::Timber}).Why, Verdict::Reason::WrongState);
  // The commission is taken out of the asking price, and the two parts must add up to it without a
  // rounding loss.
  EXPECT_EQ(Stands().GetStandSlot(1)->GetSellPrice() + Stands().GetStandSlot(1)->GetCommission(), 1000);
  // Clearing a slot resets its price but keeps the advertising flag.
  Stands().InitStandSlot(1);
  EXPECT_EQ(Stands().GetStandSlot(1)->Price, 0);
  EXPECT_TRUE(Stands().GetStandSlot(1)->Adverise);

  XDR::Map<std::int64_t, Proto_Slot> offers;
  offers[70] = offer;
  offers[71] = offer;
  Stands().SetMarketStands(offers, Start);
  // The map is keyed by seller. Removing 70 moves 71 up to index 0, and an index past the end
  // gives null.
  Stands().RemoveMarketStandWithUserId(70);
  EXPECT_EQ(Stands().GetMarketStandWithUserId(70), nullptr);
  EXPECT_EQ(Stands().GetMarketStandAtIndex(0)->Seller, 71);
  EXPECT_EQ(Stands().GetMarketStandAtIndex(1), nullptr);
}

}  // namespace
}  // namespace talvora
