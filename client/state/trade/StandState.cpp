/*
 * Keeps the offers of three places: the player's own stand, a visited friend's stand and the stand
 * market. The two stands are maps keyed by slot id, while the market is a list searched by seller.
 * Server records replace whole slots, and emptying a slot keeps its id and its advertising flag.
 * Prices are derived from the seller's price and the stand row on each call.
 */
#include "client/state/trade/StandState.hpp"

#include <algorithm>
#include <tuple>

#include "client/masterdata/tables/MarketTables.hpp"
#include "client/protocol/messages/records/Village.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/rules/Trading.hpp"

namespace talvora {

using StandSlot = StandState::StandSlot;

void StandSlot::Init() { SetSlot(StandSlot(SlotId)); }

void StandSlot::SetSlot(const StandSlot& other) {
  // Read before the assignment, which overwrites every field including this one.
  const bool isAdvertised = Adverise;
  *this = other;
  Adverise = isAdvertised;
}

// Unlike the other overload, this one takes the advertising flag from its argument, and only the
// value 1 sets it.
void StandSlot::SetSlot(const Proto_Slot& record) {
  SlotId = record.SlotId;
  Status = SlotStatus{record.Status};
  RegisterTime = record.RegisterTime;
  Seller = record.Seller;
  SellerNickName = record.SellerNickName;
  Purchaser = record.Purchaser;
  PurchaserNickName = record.PurchaserNickName;
  ItemId = record.ItemId;
  Amount = record.Amount;
  Price = record.Price;
  Adverise = record.IsAdvertise == 1;
}

// Status and purchaser aren't compared, so an offer still matches after it has been sold.
bool StandSlot::IsSameOffer(const StandSlot& other) const {
  return std::tie(Seller, RegisterTime, ItemId, Amount, Price) ==
         std::tie(other.Seller, other.RegisterTime, other.ItemId, other.Amount, other.Price);
}

// Without a stand row the price stays as it is, which makes the commission 0.
std::int32_t StandSlot::GetSellPrice() const {
  const auto stand = MarketRows().GetStand();
  return stand ? StandSellPrice(Price, stand->AdvertiseSellRate) : std::int32_t{Price};
}

std::int32_t StandSlot::GetBuyPrice() const {
  const auto stand = MarketRows().GetStand();
  return stand ? StandBuyPrice(Price, stand->AdvertiseBuyRate) : std::int32_t{Price};
}

void StandState::ResetStands() {
  own_.clear();
  friend_.clear();
  market_.clear();
  marketRefreshedTime_ = 0;
}

void StandState::SetStandSlots(const SlotRecords& records) {
  own_.clear();
  // Every slot that the player may use gets an empty entry first, and the records then overwrite
  // theirs. With 4 slots and a record for slot 2, slots 0, 1 and 3 stay empty but can be found.
  const std::int8_t slotCount = Self().MaxSlotCount();
  for (std::int8_t id = 0; id < slotCount; ++id) own_.try_emplace(id, id);
  for (const auto& [id, record] : records) own_.insert_or_assign(id, StandSlot(record));
}

void StandState::SetFriendStandSlots(const SlotRecords& records) {
  friend_.clear();
  for (const auto& [id, record] : records) friend_.insert_or_assign(id, StandSlot(record));
}

void StandState::Set(Slots& slots, const Proto_Slot& record) {
  slots.insert_or_assign(record.SlotId, StandSlot(record));
}

StandSlot* StandState::FindSlot(Slots& slots, std::int32_t slotId) {
  const auto slot = slots.find(static_cast<std::int8_t>(slotId));
  return slot == slots.end() ? nullptr : &slot->second;
}

void StandState::ClearSlot(Slots& slots, std::int32_t slotId) {
  const auto id = static_cast<std::int8_t>(slotId);
  // An existing slot keeps its advertising flag here, while a newly added one starts without it.
  slots.try_emplace(id, id).first->second.Init();
}

void StandState::SetMarketStands(const XDR::Map<std::int64_t, Proto_Slot>& records, std::uint64_t refreshedTime) {
  marketRefreshedTime_ = refreshedTime;
  market_.clear();
  // The map key becomes the seller, because lookups and removals in the market go by that field.
  for (const auto& [userId, record] : records) market_.emplace_back(record).Seller = userId;
}

const StandSlot* StandState::GetMarketStandAtIndex(std::int32_t index) const {
  return index >= 0 && static_cast<std::size_t>(index) < market_.size() ? &market_[index] : nullptr;
}

StandSlot* StandState::GetMarketStandWithUserId(std::int64_t userId) {
  const auto slot =
      std::find_if(market_.begin(), market_.end(), [&](const StandSlot& each) { return each.Seller == userId; });
  return slot == market_.end() ? nullptr : &*slot;
}

// Erasing moves the later offers forward, so don't keep pointers or indexes into the market across
// this call.
void StandState::RemoveMarketStandWithUserId(std::int64_t userId) {
  std::erase_if(market_, [&](const StandSlot& slot) { return slot.Seller == userId; });
}

}  // namespace talvora
