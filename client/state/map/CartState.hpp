#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "client/masterdata/RowKinds.hpp"
#include "client/masterdata/RowPtr.hpp"
#include "client/state/rules/CartCargo.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

struct Proto_Cart;
struct Proto_CartLoaded;

// The player's carts, including the one in use.
class CartState {
 public:
  class Cart : public Tracked {
   public:
    using LoadedType = CartCargo::LoadedType;
    using Counts = CartCargo::Counts;
    enum class CartStatus : std::int32_t {
      Available = 1,
      Upgrade = 2,
      AutoPlay = 3,
      UpgradeComplete = 4,  // until the player has seen it
      Max = 5,
      Min = 1,
    };

    // Sets everything except the cargo.
    void SetCart(const Proto_Cart& record);

    Masked<std::int16_t> Id;
    Masked<std::int16_t> PrevId;        // `Id` before the last SetCart, or 1
    Masked<std::int16_t> CartMasterId;  // row id, which changes with the level
    Masked<std::int32_t> DriverId;      // the bird that drives the cart
    Masked<std::int64_t> UpgradeCompleteTime;
    Masked<std::int64_t> AutoPlayTime;  // length of the trip, in seconds
    std::int64_t BirdsSpent = 0;        // on the trip; 0 if it wasn't started in this session
    Masked<std::int64_t> AutoPlayCompleteTime;
    Masked<std::int32_t> Autoplay_CompleteImmediatelyPrice;  // in gems, for the whole trip
    Masked<std::int16_t> ParkingLotBuildingUID;              // below 1 if not parked
    Masked<std::int16_t> MapIndex;                           // id of the cart's map, or -1
    bool Locked = false;                                     // can't be sold

    CartType Type() const { return type_; }
    CartStatus Status() const { return status_; }
    void SetStatus(CartStatus status);
    std::int32_t Level() const;  // 0 if the tables don't have this cart
    bool IsMaxLevel() const;

    // Times are in seconds, prices in gems.
    std::int64_t GetUpgradeRemainTime() const;
    std::int64_t GetAutoPlayRemainTime(std::int64_t currentTime) const;
    std::int32_t GetUpgradeImmediatelyPrice() const;
    std::int32_t GetAutoplayCompleteImmediatelyPrice(std::int64_t currentTime) const;

    // The total strength of the birds aboard, with the cart's bonus.
    std::int32_t GetBattlePower() const;
    // Returns how many piggies aboard can gather this group of items.
    std::int64_t GetCollectablePiggyCount(ItemGroupKind itemGroupId) const;

    // True if the village has room for the birds and piggies aboard. If not, and `showPopup` is true, shows a message
    // and tells `onComplete` whether the player has chosen to make room.
    bool CheckLoadedUnitsAndPiggysClearable(bool showPopup, Action<bool> onComplete = {}) const;
    // Birds and piggies stay aboard if the village has no room for them.
    void UnloadUnitsAndPiggys();

    // The cargo. Cargo that is still flying to the cart is pending: AddLoadedAsync reserves room for it, and
    // PendingToInventory commits it. With `isCheckOver`, nothing is added beyond the cart's capacity.
    CartCapacity GetCapacity() const;
    const CartCargo& Cargo() const { return cargo_; }
    std::int64_t GetEmptySpace(LoadedType type) const { return cargo_.GetEmptySpace(type, GetCapacity()); }
    void SetLoadedCount(LoadedType type, std::int32_t id, std::int64_t count, bool isCheckOver) {
      cargo_.SetCount(type, id, count, RoomFor(type, isCheckOver));
    }
    void AddLoaded(LoadedType type, std::int32_t id, std::int64_t count) { cargo_.Add(type, id, count); }
    std::int64_t AddLoadedAsync(LoadedType type, std::int32_t id, std::int64_t count, bool isCheckOver) {
      return cargo_.Reserve(type, id, count, RoomFor(type, isCheckOver));
    }
    void PendingToInventory(LoadedType type, std::int32_t id, std::int64_t count) { cargo_.Commit(type, id, count); }
    void PendingAllToInventory() { cargo_.CommitAll(); }
    void RemoveLoaded(LoadedType type, std::int32_t id, std::int64_t count) { cargo_.Remove(type, id, count); }

    // Shortcuts for each type of cargo. Units are birds.
    Counts GetLoadedUnits() const { return cargo_.GetLoaded(LoadedType::Unit); }
    Counts GetLoadedPiggys() const { return cargo_.GetLoaded(LoadedType::Piggy); }
    Counts GetLoadedItems() const { return cargo_.GetLoaded(LoadedType::Item); }
    Counts GetLoadedBabyPiggys() const { return cargo_.GetLoaded(LoadedType::BabyPiggy); }
    std::int64_t GetLoadedUnitCount(std::int32_t id) const { return cargo_.GetCount(LoadedType::Unit, id); }
    std::int64_t GetLoadedPiggyCount(std::int32_t id) const { return cargo_.GetCount(LoadedType::Piggy, id); }
    std::int64_t GetLoadedItemCount(std::int32_t id) const { return cargo_.GetCount(LoadedType::Item, id); }
    std::int64_t TotalUnitCount() const { return cargo_.GetTotalCount(LoadedType::Unit); }
    std::int64_t TotalPiggyCount() const { return cargo_.GetTotalCount(LoadedType::Piggy); }
    std::int64_t TotalItemCount() const { return cargo_.GetTotalCount(LoadedType::Item); }
    std::int64_t TotalBabyPiggyCount() const { return cargo_.GetTotalCount(LoadedType::BabyPiggy); }
    std::int64_t TotalPendingUnitCount() const { return cargo_.GetTotalPendingCount(LoadedType::Unit); }
    std::int64_t TotalPendingPiggyCount() const { return cargo_.GetTotalPendingCount(LoadedType::Piggy); }
    std::int64_t TotalPendingItemCount() const { return cargo_.GetTotalPendingCount(LoadedType::Item); }
    std::int64_t TotalPendingBabyPiggyCount() const { return cargo_.GetTotalPendingCount(LoadedType::BabyPiggy); }
    void AddLoadedPiggys(std::int32_t id, std::int64_t count) { AddLoaded(LoadedType::Piggy, id, count); }
    void AddLoadedItems(std::int32_t id, std::int64_t count) { AddLoaded(LoadedType::Item, id, count); }
    void RemoveLoadedUnits(std::int32_t id, std::int64_t count) { RemoveLoaded(LoadedType::Unit, id, count); }
    void RemoveLoadedPiggys(std::int32_t id, std::int64_t count) { RemoveLoaded(LoadedType::Piggy, id, count); }
    void RemoveLoadedItems(std::int32_t id, std::int64_t count) { RemoveLoaded(LoadedType::Item, id, count); }
    void SetLoadedUnitCount(std::int32_t id, std::int64_t count, bool isCheckOver) {
      SetLoadedCount(LoadedType::Unit, id, count, isCheckOver);
    }
    void SetLoadedPiggyCount(std::int32_t id, std::int64_t count, bool isCheckOver) {
      SetLoadedCount(LoadedType::Piggy, id, count, isCheckOver);
    }

    std::int64_t GetTotalSpaceForUnitsAndPiggys() const { return GetCapacity().Workers; }
    std::int64_t GetTotalSpaceForUnits() const { return GetCapacity().Units; }
    std::int64_t GetTotalSpaceForPiggys() const { return GetCapacity().Piggies; }
    std::int64_t GetTotalSpaceForItemAndBabyPiggy() const { return GetCapacity().Cargo; }
    std::int64_t GetEmptySpaceForUnitsAndPiggys() const { return cargo_.GetEmptyWorkerSpace(GetCapacity()); }
    std::int64_t GetEmptySpaceForUnits() const { return GetEmptySpace(LoadedType::Unit); }
    std::int64_t GetEmptySpaceForPiggys() const { return GetEmptySpace(LoadedType::Piggy); }
    std::int64_t GetEmptySpaceForItemAndBabyPiggy() const { return cargo_.GetEmptyCargoSpace(GetCapacity()); }
    // The Clear functions don't remove cargo that is still flying to the cart.
    void ClearLoadedUnits() { cargo_.Clear(LoadedType::Unit); }
    void ClearLoadedPiggys() { cargo_.Clear(LoadedType::Piggy); }
    void ClearLoadedUnitsAndPiggys() {
      ClearLoadedUnits();
      ClearLoadedPiggys();
    }
    void ClearLoadedItemsAndBabyPiggys() {
      cargo_.Clear(LoadedType::Item);
      cargo_.Clear(LoadedType::BabyPiggy);
    }

   private:
    std::int64_t RoomFor(LoadedType type, bool isCheckOver) const {
      return isCheckOver ? GetEmptySpace(type) : Store::Unlimited;
    }

    MaskedEnum<CartType> type_{0};
    MaskedEnum<CartStatus> status_{0};
    CartCargo cargo_;
  };
  using CartList = std::vector<Cart*>;

  // Raised after the server's list has replaced all carts.
  Signal<> OnResetCarts;

  void SetCarts(const std::vector<Proto_Cart>& records);
  // Adds a cart, or updates it if it exists.
  Cart& AddCart(const Proto_Cart& record);
  // Adds a new cart. Returns false if the tables have no row `masterId`.
  bool AddCart(std::int16_t uniqueId, std::int16_t masterId);
  void DeleteCart(std::int16_t uniqueId);
  void SetLoaded(const Proto_CartLoaded& record);
  void AllCartPendingsToCartInventory();

  // The cart that is on a map, or that was last on one. Null if there is none.
  Cart* GetCart() const { return currentCartId_ ? GetCart(*currentCartId_) : nullptr; }
  void SetCart(std::int16_t id);
  std::int16_t GetCartBuildingUidReturn() const;  // parking lot to which that cart returns, or 0

  // Return null if not found. Don't keep the pointer: use a Ref.
  Cart* GetCart(std::int16_t uniqueId) const;
  Cart* GetCartAtParkingLot(std::int16_t parkingLotUniqueId) const;
  Cart* GetCartAtMap(std::int32_t mapId) const;
  std::int16_t GetCartIdAtParkingLot(std::int16_t parkingLotUniqueId) const;  // -1 if not found
  CartList GetCartArray() const;                                              // in the order in which they were added
  // Returns how many birds or piggies of a kind are aboard carts, and therefore not in the village.
  std::int64_t GetCrewCountOnCarts(Cart::LoadedType type, std::int32_t id) const;
  CartList GetCartFree() const;  // all that aren't parked
  CartList GetCartWithMasterId(std::int32_t cartMasterId) const;
  CartList GetCartWithType(CartType cartType) const;
  bool IsCartUpgrading() const;
  // Returns 1 if the player has no cart of this type.
  std::int32_t GetCartMaxLevelWithType(CartType cartType) const;
  // Despite its name, returns the total capacity of the cart lab.
  std::int32_t GetCartLabEmptySpace() const;
  // Updates the cart lab's animation and exclamation mark after the status of a cart has changed.
  void UpdateCartLab() const;

 protected:
  void ResetCarts();

 private:
  CartList Select(const std::function<bool(const Cart&)>& fits) const;
  Cart* First(const std::function<bool(const Cart&)>& fits) const;

  std::vector<std::unique_ptr<Cart>> carts_;
  std::optional<std::int16_t> currentCartId_;
};

CartState& Carts();

}  // namespace talvora
