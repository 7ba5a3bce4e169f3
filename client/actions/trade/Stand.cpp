#include "client/actions/trade/Stand.hpp"

#include "client/actions/Costs.hpp"
#include "client/actions/Shorthands.hpp"
#include "client/protocol/messages/gameplay/Stands.hpp"
#include "client/state/rules/Trading.hpp"

namespace talvora::Actions {
namespace {

using SlotStatus = GameData::StandSlot::SlotStatus;

SlotStatus StatusOfSlot(std::int32_t slotId) {
  const auto* slot = Data().GetStandSlot(slotId);
  return slot ? slot->Status : SlotStatus::NotRegistered;
}

}  // namespace

Reply<> LookAtOwnStand() {
  GetStandInfoRequest request;
  request.userId = Self().MemberId;
  return Ask(request, {.ShowAlert = false},
             [](const GetStandInfoResponse& answer) { Data().SetStandSlots(answer.Slots); });
}

Verdict CanOffer(const StandOffer& offer) {
  const auto item = Tables().GetItem(offer.ItemId);
  const bool hasSlot = offer.SlotId >= 0 && offer.SlotId < Self().MaxSlotCount();
  if (!item || !hasSlot || !IsSoldAtStands(*item)) return {Reason::Unknown};
  return AllOf({Needs(StatusOfSlot(offer.SlotId) == SlotStatus::NotRegistered, Reason::WrongState),
                Needs(IsFairOffer(*item, offer.Amount, offer.Price), Reason::AtLimit),
                NeedsItem(offer.ItemId, offer.Amount)});
}

Reply<> Offer(const StandOffer& offer) {
  if (!CanOffer(offer)) return NotAllowed();
  RegisterGoodsRequest request;
  request.RequestUserId = Self().MemberId;
  request.SlotId = static_cast<std::int8_t>(offer.SlotId);
  request.ItemId = static_cast<std::int16_t>(offer.ItemId);
  request.Amount = static_cast<std::int16_t>(offer.Amount);
  request.Price = offer.Price;
  request.IsAdvertise = offer.IsAdvertised;
  return Ask(request, {.ShowWaiting = true}, [offer](const RegisterGoodsResponse& answer) {
    Data().SetStandSlot(answer.slot);
    Data().GetItemManager().RemoveItem(offer.ItemId, offer.Amount);
  });
}

Verdict CanWithdrawOffer(std::int32_t slotId) {
  if (!Tables().GetStand() || StatusOfSlot(slotId) != SlotStatus::Register) return {Reason::WrongState};
  const auto& slot = *Data().GetStandSlot(slotId);
  Rewards goods;
  goods.Add(RewardType::Item, slot.ItemId, slot.Amount);
  return AllOf({NeedsGoods(Currency::Gem, Tables().GetStand()->SellCancelPrice), NeedsRoomFor(goods)});
}

Reply<> WithdrawOffer(std::int32_t slotId) {
  if (!CanWithdrawOffer(slotId)) return NotAllowed();
  CancelGoodsRequest request;
  request.SlotId = static_cast<std::int8_t>(slotId);
  const AskOptions::Alert sold{NetworkResultCode::INVALID_OBJECT_STATE, "STAND_MARKET_ERROR_PRODUCT_SOLD"};
  return Ask(request, {.ShowWaiting = true, .Alerts = {sold}},
             [slot = *Data().GetStandSlot(slotId)](const CancelGoodsResponse&) {
               Data().InitStandSlot(slot.SlotId);
               Data().GetItemManager().AddItem(slot.ItemId, slot.Amount, 0, true);
               Self().DecreaseGoods(Currency::Gem, Tables().GetStand()->SellCancelPrice);
             });
}

}  // namespace talvora::Actions
