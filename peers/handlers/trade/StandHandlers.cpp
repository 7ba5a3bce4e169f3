/*
 * Lets players trade goods through stands. An offer fills a slot with the status Register, a buyer
 * turns it into Sold, and the seller clears the slot by withdrawing the offer or collecting the
 * gold. The goods leave the seller when they are offered, and the gold reaches the seller only in
 * CollectSale, not when the buyer pays. Offers that have waited too long are sold to the system's
 * user when a stand is listed, since no timer does it here.
 */
#include <algorithm>
#include <array>

#include "client/masterdata/tables/MarketTables.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/protocol/messages/gameplay/Stands.hpp"
#include "client/state/rules/Trading.hpp"
#include "client/state/rules/checks/Trade.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/handlers/account/Account.hpp"
#include "peers/handlers/community/Neighbour.hpp"
#include "peers/player/Friendships.hpp"
#include "peers/player/PlayerHandlers.hpp"
#include "peers/player/Require.hpp"
#include "peers/player/Stand.hpp"

namespace talvora {
namespace {

using ActionTypes = ActingPlayer::ActionTypes;
using SlotStatus = Stand::SlotStatus;

bool HasStatus(const Proto_Slot& slot, SlotStatus status) { return slot.Status == ToNumber(status); }

RowPtr<MarketTables::Stand> StandSettings() { return RequireRow(MarketRows().GetStand()); }

// False for players who have deleted their progress, although their accounts still exist.
bool IsActivePlayer(ActingPlayer& player, std::int64_t id) {
  return !Neighbour::FindByIds(player, std::array{id}).empty();
}

// Returns the seller's stand. Offers that no player has bought in time are first sold to one of the game's characters.
Stand& GetUpdatedStand(ActingPlayer& player, std::int64_t seller) {
  const auto row = StandSettings();
  Stand& stand = player.Session.StateOf<Stand>(seller);
  // Iterates by reference, so the sales are written to the seller's stored stand and not just to
  // the answer.
  for (auto& [id, slot] : stand.Data.Slots) {
    // The offer is sold once the waiting time is fully over. With an earliest sale time of 1000
    // and an AdvertiseTime of 600, it is still open at 1599 and sold at 1600.
    if (!HasStatus(slot, SlotStatus::Register) ||
        player.Session.Now < Stand::GetEarliestSaleTime(slot) + row->AdvertiseTime)
      continue;
    slot.Status = ToNumber(SlotStatus::Sold);
    slot.Purchaser = row->SystemUserID;
  }
  return stand;
}

// Also serves the player's own stand, which is how sellers see that an overdue offer has been
// sold.
void ListStandSlots(ActingPlayer& player, const GetStandInfoRequest& request, GetStandInfoResponse& answer) {
  constexpr NetworkResultCode NoSuchUser{410};
  if (!IsActivePlayer(player, request.userId)) throw Refusal(NoSuchUser);
  answer.Slots = GetUpdatedStand(player, request.userId).Data.Slots;
}

// Friendship matters twice in trading: friends see offers that aren't advertised, and they buy at
// the seller's own price.
bool IsFriend(ActingPlayer& player, std::int64_t seller) {
  return player.Session.SharedState<Friendships>().IsFriend(player.Session.MemberId, seller);
}

// Lists one offer per player, the latest first. Strangers' offers are only listed if they are advertised.
void ListOffers(ActingPlayer& player, const GetGoodsListRequest&, GetGoodsListResponse& answer) {
  std::vector<Proto_Slot> offers;
  for (const std::int64_t member : player.Session.FindMembersWithState<Stand>()) {
    if (member == player.Session.MemberId) continue;
    const auto& slots = GetUpdatedStand(player, member).Data.Slots;
    // Takes the first matching slot in the stand's order, which needn't be the seller's newest
    // offer. The other offers can be seen through ListStandSlots.
    const auto offer = std::ranges::find_if(slots, [&](const auto& slot) {
      return HasStatus(slot.second, SlotStatus::Register) && (slot.second.IsAdvertise == 1 || IsFriend(player, member));
    });
    if (offer != slots.end()) offers.push_back(offer->second);
  }
  // Sorts by descending time. Offers with equal times keep the order in which their sellers were
  // found.
  std::ranges::stable_sort(offers, std::greater(), &Proto_Slot::RegisterTime);
  for (const Proto_Slot& offer : offers) answer.Slots[offer.Seller] = offer;
  answer.UpdateTime = player.Session.Now;
}

void Offer(ActingPlayer& player, const RegisterGoodsRequest& request, RegisterGoodsResponse& answer) {
  Require(Actions::CanOffer({request.SlotId, request.ItemId, request.Amount, request.Price}));
  Proto_Slot& slot = player.Session.State<Stand>().Data.Slots[request.SlotId];
  // The goods are taken now, so the seller can't use them or offer them again while they are on
  // the stand. WithdrawOffer gives them back.
  player.RemoveItem(request.ItemId, request.Amount);
  // Clears what an earlier offer left in the slot, such as the purchaser, before the new values
  // are set.
  slot = {};
  slot.SlotId = request.SlotId;
  slot.Status = ToNumber(SlotStatus::Register);
  slot.RegisterTime = player.Session.Now;
  slot.Seller = player.Session.MemberId;
  slot.SellerNickName = player.Session.State<Account>().Nickname;
  slot.ItemId = request.ItemId;
  slot.Amount = request.Amount;
  slot.Price = request.Price;
  // Stores any value other than 1 as not advertised, because ListOffers and CollectSale compare
  // the field with 1.
  slot.IsAdvertise = request.IsAdvertise == 1;
  answer.slot = slot;
}

void BuyAtStand(ActingPlayer& player, const BuyGoodsRequest& request, BuyGoodsResponse& answer) {
  if (request.userId == player.Session.MemberId || !IsActivePlayer(player, request.userId)) {
    throw Refusal(NetworkResultCode::INVALID_PARAMETER, "this isn't another player's stand");
  }
  // This stand isn't updated first, so an overdue offer can still be bought until a listing has
  // marked it as sold.
  Proto_Slot* slot = player.Session.StateOf<Stand>(request.userId).Data.Slots.Find(request.slotId);
  // Compares the item too, because the seller may have withdrawn the offer and put other goods
  // into the same slot since the buyer saw it.
  if (!slot || HasStatus(*slot, SlotStatus::NotRegistered) || slot->ItemId != request.ItemId) {
    throw Refusal(NetworkResultCode::MISSING_OBJECT, "the offer was withdrawn");
  }
  if (HasStatus(*slot, SlotStatus::Sold))
    throw Refusal(NetworkResultCode::INVALID_OBJECT_STATE, "the offer is already sold");
  // Strangers pay a price derived from the seller's price and the buying rate. It is computed
  // before the check, which needs the amount that will really be paid.
  const std::int32_t price =
      IsFriend(player, request.userId) ? slot->Price : StandBuyPrice(slot->Price, StandSettings()->AdvertiseBuyRate);
  Require(Actions::CanBuyOffer(slot->ItemId, slot->Amount, price));
  player.Pay(Currency::Gold, price);
  player.AddItem(slot->ItemId, slot->Amount);
  // The slot stays occupied after the sale, because CollectSale still needs its price.
  slot->Status = ToNumber(SlotStatus::Sold);
  slot->Purchaser = player.Session.MemberId;
  slot->PurchaserNickName = player.Session.State<Account>().Nickname;
  // The id is -1 where a count isn't tied to one particular object.
  player.Count(ActionTypes::BuyCount_OtherUserProduct, -1);
  player.Count(ActionTypes::Gold_Spend_OtherUserProduct, -1, price);
  const auto settings = PlayerRows().PlayerSettings();
  // Runs for every purchase without asking IsFriend, with separate amounts for the buyer and the
  // seller.
  player.Session.SharedState<Friendships>().AddExp(player.Session.MemberId, request.userId,
                                                   settings->FriendshipItemBuySelf, settings->FriendshipItemBuyFriend);
  answer.slot = *slot;
}

void WithdrawOffer(ActingPlayer& player, const CancelGoodsRequest& request, CancelGoodsResponse&) {
  Require(Actions::CanWithdrawOffer(request.SlotId));
  Proto_Slot& slot = player.Session.State<Stand>().Data.Slots[request.SlotId];
  player.Pay(Currency::Gem, StandSettings()->SellCancelPrice);
  // The goods have to be returned before the slot is cleared, because their id and amount are
  // stored only there.
  player.AddItem(slot.ItemId, slot.Amount);
  slot = {};
  slot.SlotId = request.SlotId;
}

void CollectSale(ActingPlayer& player, const GetSoldGoodsRequest& request, GetSoldGoodsResponse&) {
  Require(Actions::CanCollectSale(request.slotId));
  Proto_Slot& slot = player.Session.State<Stand>().Data.Slots[request.slotId];
  // Must be computed before the slot is cleared. Advertised offers go through the selling rate,
  // whoever bought them, while others bring the full price.
  const std::int32_t gold =
      slot.IsAdvertise == 1 ? StandSellPrice(slot.Price, StandSettings()->AdvertiseSellRate) : slot.Price;
  player.IncreaseGoods(Currency::Gold, gold);
  player.Count(ActionTypes::Gold_Gain_FromStand, -1, gold);
  player.Count(ActionTypes::SellCount_MyProduct, -1);
  slot = {};
  slot.SlotId = request.slotId;
}

void AddStandSlot(ActingPlayer& player, const ExpandSlotRequest&, ExpandSlotResponse& answer) {
  const auto row = StandSettings();
  // A reference into the player's record, so the increment below is stored. With 6 slots, the
  // record and the answer both become 7.
  std::int8_t& count = player.Record.User.MaxSlotCount;
  Require(Actions::CanAddStandSlot());
  // The price comes from the single settings row, so it doesn't rise with the number of slots.
  player.Pay(row->SlotAddPriceType, row->SlotAddPrice);
  answer.slotCount = ++count;
}

}  // namespace

void AddStandHandlers(PlayerHandlers& handlers) {
  handlers.On<GetStandInfoRequest>(ListStandSlots);
  handlers.On<GetGoodsListRequest>(ListOffers);
  handlers.On<RegisterGoodsRequest>(Offer);
  handlers.On<BuyGoodsRequest>(BuyAtStand);
  handlers.On<CancelGoodsRequest>(WithdrawOffer);
  handlers.On<GetSoldGoodsRequest>(CollectSale);
  handlers.On<ExpandSlotRequest>(AddStandSlot);
}

}  // namespace talvora
