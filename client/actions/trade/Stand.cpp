/*
 * Keeps the client's copy of item stands up to date, and books the items and money that move when
 * offers are made, withdrawn, sold or bought. The player's own slots and those of another player's
 * stand are stored separately in Stands(), and StoreStand chooses between them by the owner's id.
 * Items and money move only in reply handlers, after the server has accepted the request. A
 * purchase whose response was lost is made up for when the stand is fetched again, by comparing
 * the new slots with the stored ones.
 */
#include "client/actions/trade/Stand.hpp"

#include <algorithm>

#include "client/actions/RewardShares.hpp"
#include "client/actions/Shorthands.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/protocol/messages/gameplay/Stands.hpp"
#include "client/state/GameState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/InventoryState.hpp"

namespace talvora::Actions {
namespace {

using SlotStatus = StandState::StandSlot::SlotStatus;

// Both fetch functions go through here, so a successful fetch ends in StoreStand and also finds
// lost purchases.
Reply<> Fetch(std::int64_t owner, AskOptions options) {
  GetStandInfoRequest request;
  request.userId = owner;
  return Ask(request, std::move(options), [owner](const GetStandInfoResponse& answer) { StoreStand(owner, answer); });
}

// Splits the gold into shares, whose pictures fly one after the other.
Gains GrantCoins(std::int32_t gold) {
  // Each share is added to the same object, so the caller gets one combined result.
  Gains gains;
  for (const Rewards::Reward& share : SplitIntoShares({RewardType::Gold, 0, gold})) Grant(gains, share);
  return gains;
}

// Shared by normal and lost purchases, so that both change the inventory, the gold and the
// counters alike. It doesn't detect duplicates: call it once per purchase.
void BookPurchase(const StandState::StandSlot& bought) {
  const std::int32_t price = PriceToPay(bought);
  Items().AddItem(bought.ItemId, bought.Amount, 0, true);
  Self().DecreaseGoods(Currency::Gold, price);
  Count(ActionTypes::BuyCount_OtherUserProduct);
  Count(ActionTypes::Gold_Spend_OtherUserProduct, -1, price);
}

// Books purchases whose responses were lost: offers that the player has bought, but that are still on sale in the known
// slots. Call before the fetched slots replace those.
void BookLostPurchases(const GetStandInfoResponse& fetched) {
  for (const auto& [id, record] : fetched.Slots) {
    const StandState::StandSlot slot(record);
    const auto* known = Stands().GetFriendStandSlot(id);
    // If slot 2 is stored as on sale and now comes back as sold to this player with the same
    // offer, it is booked. After a normal purchase, BuyAtStand has already stored the sold slot,
    // so the test for Register fails and nothing is booked twice. A slot that isn't stored yet has
    // nothing to compare with and is skipped.
    if (slot.Status == SlotStatus::Sold && slot.Purchaser == Self().MemberId && known &&
        known->Status == SlotStatus::Register && known->IsSameOffer(slot))
      BookPurchase(slot);
  }
}

}  // namespace

void StoreStand(std::int64_t owner, const GetStandInfoResponse& answer) {
  const bool isOwn = owner == Self().MemberId;
  if (!isOwn) BookLostPurchases(answer);
  isOwn ? Stands().SetStandSlots(answer.Slots) : Stands().SetFriendStandSlots(answer.Slots);

  auto* stand = Buildings().GetBuildingDataWithBuildingType(BuildingType::ItemStand_Register);
  // The player's own slots affect the mark only at home, and another player's only on a visit. An
  // own stand that is fetched during a visit is stored, but leaves the mark alone.
  if (!stand || isOwn != Game().IsMyVillage()) return;
  // With 2 slots sold and 1 on sale, an own stand gets 2, the sales to collect, and another
  // player's stand gets 1, the offer that can be bought.
  std::int32_t count = 0;
  for (const auto& [id, slot] : isOwn ? Stands().GetStandSlots() : Stands().GetFriendStandSlots())
    count += slot.Status == (isOwn ? SlotStatus::Sold : SlotStatus::Register);
  stand->SetProcessCompleteCount(count);
}

Reply<> FetchOwnStand() { return Fetch(Self().MemberId, {.ShowAlert = false}); }

Reply<> FetchStand(std::int64_t owner) {
  return Fetch(owner, {.ShowWaiting = true, .Alerts = {{NoSuchOwner, ""}}}).map([owner](const Outcome<>& outcome) {
    if (outcome.Is(NoSuchOwner)) Stands().RemoveMarketStandWithUserId(owner);
    return outcome;
  });
}

Reply<> AddStandSlot() {
  if (const Verdict verdict = CanAddStandSlot(); !verdict) return LogAndRefuse(verdict);
  ExpandSlotRequest request;
  // The current number of slots serves as the new slot's id: with 4 slots, the new one gets id 4.
  request.SlotId = Self().MaxSlotCount();
  return Ask(request, {.ShowWaiting = true}, [slotId = request.SlotId](const ExpandSlotResponse& answer) {
    Stands().InitStandSlot(slotId);
    Self().DecreaseGoods(MarketRows().GetStand()->SlotAddPriceType, MarketRows().GetStand()->SlotAddPrice);
    // Takes the server's count instead of adding 1, so an outdated number is corrected as well.
    Self().SetMaxSlotCount(answer.slotCount);
  });
}

Reply<> Offer(const StandOffer& offer) {
  if (const Verdict verdict = CanOffer(offer); !verdict) return LogAndRefuse(verdict);
  RegisterGoodsRequest request;
  request.RequestUserId = Self().MemberId;
  // The protocol's fields are narrow: the slot id has to fit into 8 bits, and the item id and the
  // amount into 16.
  request.SlotId = static_cast<std::int8_t>(offer.SlotId);
  request.ItemId = static_cast<std::int16_t>(offer.ItemId);
  request.Amount = static_cast<std::int16_t>(offer.Amount);
  request.Price = offer.Price;
  request.IsAdvertise = offer.IsAdvertised;
  return Ask(request, {.ShowWaiting = true}, [offer](const RegisterGoodsResponse& answer) {
    Stands().SetStandSlot(answer.slot);
    // The items leave the inventory when they are offered, not when they are sold. WithdrawOffer
    // puts them back.
    Items().RemoveItem(offer.ItemId, offer.Amount);
  });
}

Reply<> WithdrawOffer(std::int32_t slotId) {
  if (const Verdict verdict = CanWithdrawOffer(slotId); !verdict) return LogAndRefuse(verdict);
  CancelGoodsRequest request;
  request.SlotId = static_cast<std::int8_t>(slotId);
  const AskOptions::Alert sold{NetworkResultCode::INVALID_OBJECT_STATE, "STAND_MARKET_ERROR_PRODUCT_SOLD"};
  return Ask(request, {.ShowWaiting = true, .Alerts = {sold}},
             [slot = *Stands().GetStandSlot(slotId)](const CancelGoodsResponse&) {
               // `slot` is a copy from before the request, so its item and amount are still known
               // after the stored slot has been initialized.
               Stands().InitStandSlot(slot.SlotId);
               Items().AddItem(slot.ItemId, slot.Amount, 0, true);
               Self().DecreaseGoods(Currency::Gem, MarketRows().GetStand()->SellCancelPrice);
             });
}

std::int32_t ProceedsOf(const StandState::StandSlot& sale) {
  return sale.Adverise ? sale.GetSellPrice() : sale.GetOriginalPrice();
}

Reply<Gains> CollectSale(std::int32_t slotId) {
  if (const Verdict verdict = CanCollectSale(slotId); !verdict) return LogAndRefuse<Gains>(verdict);
  const auto& slot = *Stands().GetStandSlot(slotId);
  // Calculated before the request, because the handler initializes the slot, and the stored slots
  // may be replaced while the request is running.
  const std::int32_t gold = ProceedsOf(slot);
  GetSoldGoodsRequest request;
  request.slotId = slot.SlotId;
  return Ask(request, {.ShowWaiting = true}, [slotId, gold](const GetSoldGoodsResponse&) {
    // Updates the mark without another fetch. The count goes from 2 to 1, but never below 0.
    if (auto* stand = Buildings().GetOwnBuilding(BuildingType::ItemStand_Register))
      stand->SetProcessCompleteCount(std::max<std::int32_t>(stand->ProcessCompleteCount() - 1, 0));
    Count(ActionTypes::Gold_Gain_FromStand, -1, gold);
    Count(ActionTypes::SellCount_MyProduct);
    Stands().InitStandSlot(slotId);
    return GrantCoins(gold);
  });
}

std::int32_t PriceToPay(const StandState::StandSlot& offer) {
  return Friends().IsFriend(offer.Seller) ? offer.GetOriginalPrice() : offer.GetBuyPrice();
}

Verdict CanBuyAtStand(std::int32_t slotId, std::int32_t itemId) {
  const auto* slot = Stands().GetFriendStandSlot(slotId);
  // The item is compared too, so that the player doesn't buy something else if the slot now holds
  // a different offer.
  if (!slot || slot->Status != SlotStatus::Register || slot->ItemId != itemId) return {Reason::WrongState};
  return CanBuyOffer(itemId, slot->Amount, PriceToPay(*slot));
}

Reply<> BuyAtStand(std::int64_t owner, std::int32_t slotId, std::int32_t itemId) {
  using enum NetworkResultCode;
  // The check reads the stored slots and doesn't look at `owner`, so `owner` must be the player
  // whose stand was fetched last.
  if (const Verdict verdict = CanBuyAtStand(slotId, itemId); !verdict) return LogAndRefuse(verdict);
  BuyGoodsRequest request;
  request.userId = owner;
  request.slotId = static_cast<std::int8_t>(slotId);
  request.ItemId = static_cast<std::int16_t>(itemId);
  const AskOptions options{.ShowWaiting = true,
                           .Alerts = {{INVALID_OBJECT_STATE, "STAND_MARKET_ERROR_PRODUCT_SOLD"},
                                      {MISSING_OBJECT, "STAND_MARKET_ERROR_PRODUCT_CANCLED"}}};
  // Use the slot from the response, because the owner may have changed the offer in the meantime.
  const auto book = [](const BuyGoodsResponse& answer) {
    BookPurchase(StandState::StandSlot(answer.slot));
    Stands().SetFriendStandSlot(answer.slot);
  };
  return Ask(request, options, book).map([slotId](const Outcome<>& outcome) {
    // Looked up again after the reply, because the stored slots may have been replaced by then.
    auto* slot = Stands().GetFriendStandSlot(slotId);
    if (slot && outcome.Is(INVALID_OBJECT_STATE)) slot->SetSold();
    if (slot && outcome.Is(MISSING_OBJECT)) slot->SetCancled();
    return outcome;
  });
}

std::int64_t SecondsToStandMarketRefresh() {
  const auto row = MarketRows().GetStand();
  if (!row) return 0;
  // If the list was refreshed at 1000 and the interval is 300, the result is 50 at 1250, and 0
  // instead of -100 at 1400.
  const auto due = static_cast<std::int64_t>(Stands().GetMarketStandsRefreshedTime()) + row->NewspaperRefresh;
  return std::max<std::int64_t>(due - Timer::Now(), 0);
}

Reply<> FetchStandMarket() {
  Stands().ClearMarketStands();
  return Ask(GetGoodsListRequest(), {.ShowWaiting = true}, [](const GetGoodsListResponse& answer) {
    // Passes on the server's update time rather than the time at which the answer arrived.
    Stands().SetMarketStands(answer.Slots, static_cast<std::uint64_t>(answer.UpdateTime));
  });
}

}  // namespace talvora::Actions
