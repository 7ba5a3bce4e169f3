#include "client/masterdata/tables/MarketTables.hpp"
#include "client/protocol/messages/gameplay/Gamble.hpp"
#include "client/protocol/messages/gameplay/Login.hpp"
#include "client/protocol/messages/gameplay/Market.hpp"
#include "client/protocol/messages/gameplay/Shop.hpp"
#include "client/protocol/messages/gameplay/Stands.hpp"
#include "peers/platform/tickets/Ticket.hpp"
#include "tests/peers/player/ThreePlayers.hpp"

namespace talvora {
namespace {

constexpr std::int32_t Timber = 10000, WoodenSpoon = 20001;

// A player with some gold, and another player who buys from this one.
class TradeTest : public PlayerServerTest {
 protected:
  void SetUp() override {
    PlayerServerTest::SetUp();
    client.Ask(UserDataRequest());
    Change([](PlayerRecord& player) {
      player.User.Level = 10;
      player.User.Gold = 10'000;
      player.User.Gem = 100;
    });
  }

  std::int64_t Gold() { return client.Ask(UserDataRequest()).Gold; }
  std::int32_t Gems() { return client.Ask(UserDataRequest()).Gem; }
  std::int32_t CountOf(std::int32_t item) {
    for (const auto& held : client.Ask(InventoryDataRequest()).MaterialList)
      if (held.Id == item) return held.Amount;
    return 0;
  }

  RegisterGoodsRequest Offer(std::int16_t amount, std::int32_t price) {
    RegisterGoodsRequest offer;
    offer.ItemId = Timber;
    offer.Amount = amount;
    offer.Price = price;
    return offer;
  }
};

TEST_F(TradeTest, AMarketUsesItsOwnPricesAndSellsTheRemainingGoods) {
  const auto opened = client.Ask(MarketCreateRequest());
  ASSERT_EQ(opened.ResultCode, 0);
  EXPECT_EQ(opened.MarketTodayCount, 1);
  EXPECT_NE(client.Ask(MarketCreateRequest()).ResultCode, 0) << "only one market can be open";

  const auto goods = client.Ask(MarketDataRequest()).MarketItemList;
  const auto spoon = std::ranges::find(goods, WoodenSpoon, &Proto_MarketItemInfo::ItemId);
  ASSERT_NE(spoon, goods.end());
  MarketPurchaseRequest purchase;
  purchase.ItemId = WoodenSpoon;
  purchase.Amount = 10;
  purchase.Price = 1;  // the client states its own price
  const auto bought = client.Ask(purchase);
  ASSERT_EQ(bought.ResultCode, 0);
  EXPECT_GT(bought.Price, 1);
  EXPECT_EQ(Gold(), 10'000 - 10 * bought.Price);
  purchase.Amount = -5;
  EXPECT_NE(client.Ask(purchase).ResultCode, 0);

  peers.Game().SkipTime(std::chrono::seconds(30));  // prices change every twenty seconds
  const auto moved = client.Ask(MarketItemListRequest()).MarketItemList;
  const auto now = std::ranges::find(moved, WoodenSpoon, &Proto_MarketItemInfo::ItemId);
  purchase.Amount = 1;
  purchase.Price = now->BeforePrice;
  EXPECT_EQ(client.Ask(purchase).Price, now->CurrentPrice) << "the player can't choose the better of two prices";

  EXPECT_NE(client.Ask(MarketResultRequest()).ResultCode, 0) << "the market is still open";
  const std::int64_t before = Gold();
  peers.Game().SkipTime(std::chrono::hours(1));
  const std::int32_t tax = now->CurrentPrice * 5 / 100;
  EXPECT_EQ(Gold(), before + 11 * (now->CurrentPrice - tax))
      << "the remaining goods are sold at the last price that the player saw";
  const auto result = client.Ask(MarketResultRequest());
  EXPECT_EQ(result.ResultCode, 0);
  EXPECT_EQ(result.Gold, Gold()) << "the gold is only credited once";
  EXPECT_EQ(client.Ask(MarketResultValueRequest()).MarketId, 0);
}

TEST_F(ThreePlayers, TheOldPriceAppliesUntilThePlayerSeesTheNewOne) {
  ann.Change([](PlayerRecord& player) { player.User.Gold = 10'000; });
  ann.Do(MarketCreateRequest());
  MarketPurchaseRequest purchase;
  purchase.ItemId = WoodenSpoon;
  purchase.Amount = 1;
  const auto priceNow = [&] {
    const auto goods = ann.Do(MarketItemListRequest()).MarketItemList;
    return std::ranges::find(goods, WoodenSpoon, &Proto_MarketItemInfo::ItemId)->CurrentPrice;
  };
  const std::int32_t before = purchase.Price = priceNow();
  Pass(std::chrono::seconds(30));
  EXPECT_EQ(ann.Do(purchase).Price, before);
  const std::int32_t after = priceNow();
  ASSERT_NE(after, before);
  EXPECT_EQ(ann.Do(purchase).Price, after) << "the player can't choose the better of two prices";
}

TEST_F(TradeTest, ThePracticeMarketStaysOpenWhileTheClientPauses) {
  constexpr std::int32_t PracticeMarket = 9;
  client.Ask(MarketCreateRequest());
  Change([](PlayerRecord& player) { player.Market.MarketId = PracticeMarket; });
  const std::int32_t price = client.Ask(MarketDataRequest()).MarketItemList.at(0).CurrentPrice;
  peers.Game().SkipTime(std::chrono::hours(1));
  MarketPurchaseRequest purchase;
  purchase.ItemId = WoodenSpoon;
  purchase.Amount = 1;
  const auto bought = client.Ask(purchase);
  EXPECT_EQ(bought.ResultCode, 0);
  EXPECT_EQ(bought.Price, price);
  EXPECT_EQ(client.Ask(MarketItemListRequest()).MarketItemList.at(0).BeforePrice, price)
      << "each request advances the prices by one step";
}

TEST_F(TradeTest, AnOfferAtAStandCanBeBoughtOnce) {
  const std::int32_t timber = CountOf(Timber);
  EXPECT_NE(client.Ask(Offer(-3, 15)).ResultCode, 0);
  EXPECT_NE(client.Ask(Offer(3, 1'000'000)).ResultCode, 0);
  ASSERT_EQ(client.Ask(Offer(3, 15)).ResultCode, 0);
  EXPECT_EQ(CountOf(Timber), timber - 3);
  BuyGoodsRequest buy;
  buy.userId = Member;
  buy.ItemId = Timber;
  EXPECT_NE(client.Ask(buy).ResultCode, 0) << "the player can't buy their own offer";
  {
    GameClient other(peers, Member + 1);
    ASSERT_EQ(other.LogIn(), 0);
    const auto before = other.Ask(UserDataRequest()).Gold;
    EXPECT_EQ(other.Ask(buy).ResultCode, 0);
    EXPECT_EQ(other.Ask(UserDataRequest()).Gold, before - 17) << "including the commission";
    EXPECT_EQ(other.Ask(buy).ResultCode, static_cast<int>(NetworkResultCode::INVALID_OBJECT_STATE));
    buy.slotId = 1;
    EXPECT_EQ(other.Ask(buy).ResultCode, static_cast<int>(NetworkResultCode::MISSING_OBJECT));
  }
  EXPECT_EQ(client.Ask(CancelGoodsRequest()).ResultCode, static_cast<int>(NetworkResultCode::INVALID_OBJECT_STATE));
  EXPECT_EQ(client.Ask(GetSoldGoodsRequest()).ResultCode, 0);
  EXPECT_EQ(Gold(), 10'015);
  EXPECT_NE(client.Ask(GetSoldGoodsRequest()).ResultCode, 0);
}

TEST_F(ThreePlayers, FriendsSeeEveryOfferOfAStandAndPayNoCommission) {
  RegisterGoodsRequest offer;
  offer.ItemId = Timber;
  offer.Amount = 3;
  offer.Price = 15;
  ann.Do(offer);
  ben.Do<AddFriendRequest>(ann.Id);
  EXPECT_EQ(ben.Do(GetGoodsListRequest()).Slots.size(), 1u);
  EXPECT_EQ(cora.Do(GetGoodsListRequest()).Slots.size(), 0u);
  offer.SlotId = 1;
  offer.Price = 18;
  offer.IsAdvertise = 1;
  ann.Do(offer);
  EXPECT_EQ(cora.Do(GetGoodsListRequest()).Slots[ann.Id].SlotId, 1);

  const std::int64_t gold = ben.Do(UserDataRequest()).Gold;
  BuyGoodsRequest buy;
  buy.userId = ann.Id;
  buy.ItemId = Timber;
  ben.Do(buy);
  EXPECT_EQ(ben.Do(UserDataRequest()).Gold, gold - 15);

  Pass(std::chrono::hours(29));
  EXPECT_EQ(cora.Do(GetGoodsListRequest()).Slots.size(), 1u) << "nobody buys at the highest price yet";
  Pass(std::chrono::hours(1));
  EXPECT_TRUE(cora.Do(GetGoodsListRequest()).Slots.empty())
      << "the offer's time is over, even if the seller hasn't looked";
}

TEST_F(ThreePlayers, AStandDisappearsWithItsOwner) {
  RegisterGoodsRequest offer;
  offer.ItemId = Timber;
  offer.Amount = 3;
  offer.Price = 15;
  offer.IsAdvertise = 1;
  ann.Do(offer);
  ann.Do(UserLeaveRequest());
  const auto lookAt = [this](std::int64_t owner) {
    GetStandInfoRequest request;
    request.userId = owner;
    return ResultCodeOf(*ben.Post(request));
  };
  constexpr std::int32_t Unknown = 410;
  EXPECT_EQ(lookAt(ann.Id), Unknown);
  EXPECT_EQ(lookAt(Nobody), Unknown);
  ann.Do(UserDataRequest());
  EXPECT_TRUE(ben.Do(GetGoodsListRequest()).Slots.empty()) << "Ann is back, but starts without offers";
}

TEST_F(TradeTest, EachGambleMustBePaidFor) {
  Change([](PlayerRecord& player) { player.User.Gold = 0; });
  EXPECT_EQ(client.Ask(ChallengeGambleRequest()).ResultCode, static_cast<int>(NetworkResultCode::NOT_ENOUGH_MONEY));
  Change([](PlayerRecord& player) { player.User.Gold = 10'000; });
  EXPECT_NE(client.Ask(ProcessGambleRequest()).ResultCode, 0);
  const std::int32_t tries = client.Ask(EnterGambleRequest()).remainCount;
  for (int i = 0; i < tries; ++i) {
    const std::int64_t before = Gold();
    ASSERT_EQ(client.Ask(ChallengeGambleRequest()).ResultCode, 0);
    const auto played = client.Ask(ProcessGambleRequest());
    EXPECT_EQ(Gold(), before + played.goldstar);
    EXPECT_EQ(played.goldstar > 0, played.SuccessiveCount > 0);
  }
  EXPECT_EQ(client.Ask(ChallengeGambleRequest()).ResultCode, static_cast<int>(NetworkResultCode::MAX_REACHED));
}

TEST_F(TradeTest, TheClientResetsWeeklyPurchaseLimits) {
  constexpr std::int32_t CakeBox = 210;
  const std::int64_t now = peers.Game().Now();
  Change([&](PlayerRecord& player) {
    Proto_ShopPurchaseInfo lastWeek;
    lastWeek.ShopId = CakeBox;
    lastWeek.Time = static_cast<std::int32_t>(now - 7 * 86'400);
    Proto_ShopPurchaseInfo thisWeek = lastWeek;
    thisWeek.Time += 8 * 86'400;  // also if a week should begin while the test runs
    player.Purchases.ShopPurchaseData = {lastWeek, lastWeek, lastWeek, thisWeek};
  });
  EnterGame();
  EXPECT_EQ(MarketRows().GetShopItem(CakeBox)->GetBuyTypeRemainCount(), 2);
}

TEST_F(TradeTest, TheShopChecksLimitsAndReceipts) {
  constexpr std::int32_t SackOfTimber = 205, GemPinch = 101;
  ShopPurchaseRequest purchase;
  purchase.Id = SackOfTimber;
  for (int i = 0; i < 5; ++i) EXPECT_EQ(client.Ask(purchase).ResultCode, 0);
  EXPECT_EQ(client.Ask(purchase).ResultCode, static_cast<int>(NetworkResultCode::MAX_REACHED))
      << "the limit is five per day";
  purchase.Id = GemPinch;
  EXPECT_NE(client.Ask(purchase).ResultCode, 0) << "this costs real money";

  const auto claimOf = [&](std::int64_t transaction, std::vector<PaidItem> items) {
    ItemDeliveryRequest claim;
    claim.transactionId = transaction;
    for (const PaidItem& item : items) {
      claim.itemDeliverySequences.push_back(item.Sequence);
      claim.log.infos.emplace_back().providerProductId = item.ProductId;
    }
    claim.deliveryReceipt = IssueReceipt(PeerSettings().TicketSecret, Member, transaction, items);
    return claim;
  };
  const PaidItem first{5, "talvora.gem_pinch"}, second{6, "talvora.gem_pinch"};
  const std::int32_t gems = Gems();
  EXPECT_EQ(client.Ask(claimOf(77, {first})).shopids.size(), 1u);
  const auto repeat = client.Ask(claimOf(77, {first}));
  EXPECT_EQ(repeat.ResultCode, 0) << "otherwise, the client could never finish the purchase";
  EXPECT_TRUE(repeat.RewardInfos.empty());
  ItemDeliveryRequest renumbered = claimOf(77, {first});
  renumbered.itemDeliverySequences = {9};
  EXPECT_NE(client.Ask(renumbered).ResultCode, 0);
  EXPECT_EQ(Gems(), gems + 120) << "the first purchase grants double gems";
  EXPECT_EQ(client.Ask(claimOf(78, {first, second})).shopids.size(), 1u)
      << "the first purchase is claimed again, together with a new one";
  EXPECT_EQ(Gems(), gems + 180);
  EXPECT_EQ(client.Ask(claimOf(79, {{7, "talvora.discontinued"}, {8, "talvora.gem_pinch"}})).shopids.size(), 1u)
      << "a product that the shop doesn't know doesn't block the others";
}

}  // namespace
}  // namespace talvora
