/*
 * Checks purchases, gambles, item stands and the market before the player commits to them. The
 * functions look up what is traded, then combine conditions on state, limits, payment and room
 * into one verdict with AllOf. A stand slot goes through CanOffer while it is empty, then through
 * CanWithdrawOffer while the offer is unsold or CanCollectSale once it is sold. The market checks
 * work on the MarketGood passed in, and take only the player's goods from the current state.
 */
#include "client/state/rules/checks/Trade.hpp"

#include "client/masterdata/tables/FunctionTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/state/rules/PlayerView.hpp"
#include "client/state/rules/Trading.hpp"
#include "client/state/rules/checks/Room.hpp"

namespace talvora::Actions {

Verdict CanBuyInShop(std::int32_t shopItemId) {
  const auto item = MarketRows().GetShopItem(shopItemId);
  if (!item) return {Reason::Unknown};
  // There are three ways to pay. An in-app product gets an empty verdict, which passes, a nonzero
  // ItemId means payment in items, and otherwise the currency price applies. In-app products must
  // be tested first, or their other price fields would be checked.
  const Verdict price = item->IsInAppProduct ? Verdict{}
                        : item->ItemId != 0  ? HasItems(item->ItemId, item->ItemCount)
                                             : HasGoods(item->CurrencyType, item->GetPrice());
  // The goods are wrapped as a reward so that HasRoomFor applies the same limits as for other
  // rewards.
  Rewards goods;
  goods.Add(item->ShopRewardType, item->RewardId, static_cast<std::int32_t>(item->RewardCount));
  return AllOf({Check(!item->IsEvent || item->IsEventTime(), Reason::WrongState),
                HasPlayerLevel(item->RequiredPlayerLevel), Check(item->IsBuyTypePossible(), Reason::AtLimit), price,
                Check(item->IsCanBuy(), Reason::Unknown), HasRoomFor(goods)});
}

std::int64_t GambleStake() {
  const auto level = PlayerRows().GetPlayerLevel(Acting().Level());
  // A GamblePrice of 100 gives a stake of 100, and HasGambleStake then asks for 200 gold. A level
  // without a row gives 0.
  return level ? std::uint32_t{level->GamblePrice} : 0;
}

Verdict CanStartGamble() { return AllOf({HasGambleStake(), Check(Acting().GetGambleTries() > 0, Reason::AtLimit)}); }

// Doesn't look at the remaining tries, unlike CanStartGamble, because this gamble is paid for.
Verdict CanPlayGambleForGems() {
  const auto row = FunctionRows().GetGamble(0);
  return row ? AllOf({HasGoods(row->PriceType, row->PriceCount), HasGambleStake()}) : Verdict{Reason::Unknown};
}

Verdict CanAddStandSlot() {
  const auto row = MarketRows().GetStand();
  if (!row) return {Reason::Unknown};
  // With a SlotMax of 8, the last purchase is allowed at 7 slots.
  return AllOf({Check(Acting().GetStandSlotCount() < row->SlotMax, Reason::AtLimit),
                HasGoods(row->SlotAddPriceType, row->SlotAddPrice)});
}

Verdict CanOffer(const StandOffer& offer) {
  const auto item = ItemRows().GetItem(offer.ItemId);
  // Slots count from 0, so a player with 3 slots can use 0 to 2. This is tested before GetOffer is
  // asked about the slot.
  const bool hasSlot = offer.SlotId >= 0 && offer.SlotId < Acting().GetStandSlotCount();
  if (!item || !hasSlot || !CanBeSoldAtStands(*item)) return {Reason::Unknown};
  return AllOf({Check(!Acting().GetOffer(offer.SlotId), Reason::WrongState),
                Check(IsValidOffer(*item, offer.Amount, offer.Price), Reason::AtLimit),
                HasItems(offer.ItemId, offer.Amount)});
}

// A sold offer is refused here because its items are gone; CanCollectSale accepts it instead. The
// whole amount must fit back into the inventory, since an offer isn't withdrawn in part.
Verdict CanWithdrawOffer(std::int32_t slotId) {
  const auto row = MarketRows().GetStand();
  const auto offer = Acting().GetOffer(slotId);
  if (!row || !offer || offer->IsSold) return {Reason::WrongState};
  return AllOf(
      {HasGoods(Currency::Gem, row->SellCancelPrice), HasRoomFor({RewardType::Item, offer->ItemId, offer->Amount})});
}

Verdict CanCollectSale(std::int32_t slotId) {
  const auto offer = Acting().GetOffer(slotId);
  return Check(offer && offer->IsSold, Reason::WrongState);
}

// Knows nothing of the offer itself, so it can't tell whether the offer is still there. It checks
// only the player's level, room and gold.
Verdict CanBuyOffer(std::int32_t itemId, std::int32_t amount, std::int64_t price) {
  const auto item = ItemRows().GetItem(itemId);
  if (!item) return {Reason::Unknown};
  return AllOf({HasPlayerLevel(item->RequiredPlayerLevel), HasRoomFor({RewardType::Item, itemId, amount}),
                HasGoods(Currency::Gold, price)});
}

Verdict CanOpenMarket(std::int32_t ticketId) {
  const auto level = PlayerRows().GetPlayerLevel(Acting().Level());
  // With a limit of 2, openings are free after 0 or 1 today, but not after 2. Without a row for
  // the level, only a ticket can open the market.
  const bool isFree = level && Acting().GetFreeMarketsOpenedToday() < level->MarketNormalOpenMaxCount;
  // An unsettled market blocks both ways of opening, so a ticket doesn't get around it.
  return AllOf({Check(!Acting().HasUnsettledMarket(), Reason::WrongState),
                ticketId == 0 ? Check(isFree, Reason::AtLimit) : HasItems(ticketId, 1)});
}

Verdict CanBuyAtMarket(const MarketGood& good, std::int64_t count) {
  // Price is per item, so 3 items at 20 need 60 gold. A count of 0 fails, and so does one above
  // OnOffer.
  return AllOf({Check(!good.IsLocked, Reason::WrongState), Check(count >= 1 && count <= good.OnOffer, Reason::AtLimit),
                HasGoods(Currency::Gold, good.Price * count)});
}

Verdict CanSellAtMarket(const MarketGood& good, std::int64_t count) {
  // Only the amount held matters: neither the lock nor OnOffer limits a sale.
  return Check(count >= 1 && count <= good.Held, Reason::AtLimit);
}

Verdict CanUnlockAtMarket(const MarketGood& good) {
  // A good that is already unlocked is refused, so the player can't pay for it twice.
  return AllOf({Check(good.IsLocked, Reason::WrongState), HasGoods(Currency::Gem, good.UnlockPrice)});
}

}  // namespace talvora::Actions
