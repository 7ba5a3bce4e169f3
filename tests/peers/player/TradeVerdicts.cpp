#include "client/actions/trade/Market.hpp"
#include "client/actions/trade/Stand.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/protocol/messages/gameplay/Gamble.hpp"
#include "client/protocol/messages/gameplay/Market.hpp"
#include "client/protocol/messages/gameplay/Shop.hpp"
#include "client/protocol/messages/gameplay/Stands.hpp"
#include "client/state/trade/MarketManager.hpp"
#include "peers/player/Stand.hpp"
#include "tests/peers/player/SameVerdictTest.hpp"
#include "tests/support/SampleIds.hpp"

namespace talvora::Actions {

void SameVerdictTest::ShuffleTrade(PlayerRecord& player) {
  const std::int64_t now = peers.Game().Now();
  player.User.GambleRemainCount = Below(2);
  player.User.GambleLastChargeTime = now;
  player.Market.MarketId = Below(2);
  player.Market.MarketTodayCount = Below(3);
  player.Market.MarketTime = static_cast<std::int32_t>(now - 10);
  for (const std::int64_t owner : {self_, Bob})
    Change<Stand>(owner, [&](Stand& stand) {
      for (std::int8_t id = 0; id < 4; ++id)
        stand.Data.Slots[id] = With(&Proto_Slot::SlotId, id, &Proto_Slot::Status, Below(3), &Proto_Slot::Seller, owner,
                                    &Proto_Slot::RegisterTime, now, &Proto_Slot::ItemId, sample::Timber,
                                    &Proto_Slot::Amount, 1 + Below(3), &Proto_Slot::Price, 10 + Below(100));
    });
}

void SameVerdictTest::TryTrade() {
  const std::int32_t entry = 201 + Below(110);  // lower ids are sold for real money
  if (const auto row = MarketRows().GetShopItem(entry); !row || !row->IsInAppProduct)
    Try<ShopPurchaseRequest>(CanBuyInShop(entry), [&](auto& request) { request.Id = entry; });
  Try<ProcessGambleByGemRequest>(CanPlayGambleForGems(), [](auto&) {});
  Try<ChallengeGambleRequest>(CanStartGamble(), [](auto&) {});
  Try<MarketCreateRequest>(
      CanOpenMarket(), [](auto& request) { request.ItemId = MarketManager::Instance().GetMarketOpenRequiredItemId(); });

  Try<ExpandSlotRequest>(CanAddStandSlot(), [](auto&) {});
  const auto good = ItemRows().GetItem(
      AnyOf(ItemRows().GetItemsInLevelRange(0, 1'000'000), [](std::int32_t id) { return HasItems(id, 1); }));
  const StandOffer offer{Below(8), good->GetId(), 1 + Below(3), 2 * good->GetStandPriceMax()};
  Try<RegisterGoodsRequest>(CanOffer(offer), [&](auto& request) {
    request.SlotId = static_cast<std::int8_t>(offer.SlotId), request.ItemId = static_cast<std::int16_t>(offer.ItemId);
    request.Amount = static_cast<std::int16_t>(offer.Amount), request.Price = offer.Price;
  });
  Try(CanWithdrawOffer(offer.SlotId), With(&CancelGoodsRequest::SlotId, offer.SlotId));
  Try(CanCollectSale(offer.SlotId), With(&GetSoldGoodsRequest::slotId, offer.SlotId));
  Try(CanBuyAtStand(offer.SlotId, sample::Timber), With(&BuyGoodsRequest::userId, Bob, &BuyGoodsRequest::slotId,
                                                        offer.SlotId, &BuyGoodsRequest::ItemId, sample::Timber));

  const auto* market = MarketManager::Instance().Get();
  if (!market) return;
  const std::int32_t goodId = AnyOf(market->GetMarketItemIdList()), count = Below(5);
  const auto deal = [&](auto& request) { request.ItemId = goodId, request.Amount = count; };
  Try<MarketPurchaseRequest>(CanBuyAtMarket(goodId, count), deal);
  Try<MarketSellRequest>(CanSellAtMarket(goodId, count), deal);
  Try(CanUnlockAtMarket(goodId), With(&MarketUnLockRequest::ItemId, goodId));
}

}  // namespace talvora::Actions
