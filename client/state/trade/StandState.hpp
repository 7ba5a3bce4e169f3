#pragma once

#include <map>
#include <string>
#include <vector>

#include "client/protocol/Map.hpp"
#include "engine/base/Masked.hpp"

namespace talvora {

struct Proto_Slot;

// Item stands, where players sell items to each other.
class StandState {
 public:
  // A slot for one offer.
  class StandSlot {
   public:
    enum class SlotStatus : std::int32_t {
      NotRegistered = 0,  // empty
      Sold = 1,           // the gold can be collected
      Register = 2,       // on sale
      Max = 3,
    };

    explicit StandSlot(std::int8_t slotId) : SlotId(slotId) {}
    explicit StandSlot(const Proto_Slot& record) { SetSlot(record); }

    Masked<std::int8_t> SlotId;
    SlotStatus Status = SlotStatus::NotRegistered;
    Masked<std::int64_t> RegisterTime;
    Masked<std::int64_t> Seller, Purchaser;  // user ids
    std::string SellerNickName, PurchaserNickName;
    Masked<std::int16_t> ItemId, Amount;
    Masked<std::int32_t> Price;  // in gold, as set by the seller
    bool Adverise = false;       // shown in the stand market

    // Empties the slot, but keeps `Adverise`.
    void Init();
    void SetSlot(const Proto_Slot& record);
    void SetSlot(const StandSlot& other);  // also keeps `Adverise`
    // False if the seller has replaced the offer, or if the slots belong to different sellers.
    bool IsSameOffer(const StandSlot& other) const;
    void SetSold() { Status = SlotStatus::Sold; }
    void SetCancled() { Init(); }

    std::int32_t GetOriginalPrice() const { return Price; }
    std::int32_t GetSellPrice() const;  // what the seller of an advertised offer receives
    std::int32_t GetBuyPrice() const;   // what a buyer pays who isn't the seller's friend
    std::int32_t GetCommission() const { return Price - GetSellPrice(); }
  };
  using Slots = std::map<std::int8_t, StandSlot>;
  using SlotRecords = XDR::Map<std::int8_t, Proto_Slot>;

  // The player's own stand. Lookups return null if not found.
  const Slots& GetStandSlots() const { return own_; }
  void SetStandSlots(const SlotRecords& records);
  void SetStandSlot(const Proto_Slot& record) { Set(own_, record); }
  StandSlot* GetStandSlot(std::int32_t slotId) { return FindSlot(own_, slotId); }
  // Empties the slot. Adds it if it doesn't exist.
  void InitStandSlot(std::int32_t slotId) { ClearSlot(own_, slotId); }

  // The stand of the friend whom the player is visiting.
  const Slots& GetFriendStandSlots() const { return friend_; }
  void SetFriendStandSlots(const SlotRecords& records);
  void SetFriendStandSlot(const Proto_Slot& record) { Set(friend_, record); }
  StandSlot* GetFriendStandSlot(std::int32_t slotId) { return FindSlot(friend_, slotId); }
  void InitFriendStandSlot(std::int32_t slotId) { ClearSlot(friend_, slotId); }

  // The stand market: advertised offers of other players, one per player.
  void SetMarketStands(const XDR::Map<std::int64_t, Proto_Slot>& records, std::uint64_t refreshedTime);
  std::uint64_t GetMarketStandsRefreshedTime() const { return marketRefreshedTime_; }  // Unix seconds
  const std::vector<StandSlot>& GetMarketStands() const { return market_; }
  const StandSlot* GetMarketStandAtIndex(std::int32_t index) const;
  // Not const, because callers mark an offer as sold if its stand turns out to be empty.
  StandSlot* GetMarketStandWithUserId(std::int64_t userId);
  void RemoveMarketStandWithUserId(std::int64_t userId);
  void ClearMarketStands() { market_.clear(); }

 protected:
  void ResetStands();

 private:
  static void Set(Slots& slots, const Proto_Slot& record);
  static StandSlot* FindSlot(Slots& slots, std::int32_t slotId);
  static void ClearSlot(Slots& slots, std::int32_t slotId);

  Slots own_, friend_;
  std::vector<StandSlot> market_;
  std::uint64_t marketRefreshedTime_ = 0;
};

StandState& Stands();

}  // namespace talvora
