#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "client/masterdata/Record.hpp"
#include "client/masterdata/RowKinds.hpp"
#include "client/state/rules/CartCargo.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

struct Proto_Cart;
struct Proto_CartLoaded;

// The player's carts, and the one that he drives.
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

    // Everything but the cargo.
    void SetCart(const Proto_Cart& record);

    Masked<std::int16_t> Id;
    Masked<std::int16_t> PrevId;        // before the last record from the server; 1 for a new cart
    Masked<std::int16_t> CartMasterId;  // the row of its level
    Masked<std::int32_t> DriverId;      // the bird that drives
    Masked<std::int64_t> UpgradeCompleteTime;
    Masked<std::int64_t> AutoPlayTime;  // how long the trip takes, in seconds
    std::int64_t BirdsSpent = 0;        // on a trip that began since the game's start
    Masked<std::int64_t> AutoPlayCompleteTime;
    Masked<std::int32_t> Autoplay_CompleteImmediatelyPrice;  // in gems, for the whole trip
    Masked<std::int16_t> ParkingLotBuildingUID;              // below 1 when it is not parked
    Masked<std::int16_t> MapIndex;                           // the map that it is on, -1 for none
    bool Locked = false;                                     // not to be sold

    CartType Type() const { return type_; }
    CartStatus Status() const { return status_; }
    void SetStatus(CartStatus status);
    std::int32_t Level() const;  // 0 for a cart that the tables don't have
    bool IsMaxLevel() const;

    // Times in seconds, prices in gems.
    std::int64_t GetUpgradeRemainTime() const;
    std::int64_t GetAutoPlayRemainTime(std::int64_t currentTime) const;
    std::int32_t GetUpgradeImmediatelyPrice() const;
    std::int32_t GetAutoplayCompleteImmediatelyPrice(std::int64_t currentTime) const;

    // The strength of its birds, with the cart's own bonus.
    std::int32_t GetBattlePower() const;
    // How many piggies it carries that gather this group of items.
    std::int64_t GetCollectablePiggyCount(ItemGroupKind itemGroupId) const;

    // Whether the village has room for its birds and piggies. If not, the player is told when `showPopup` is set;
    // the callback hears whether he goes to make room.
    bool CheckLoadedUnitsAndPiggysClearable(bool showPopup, Action<bool> onComplete = {}) const;
    // What the village has no room for stays in the cart.
    void UnloadUnitsAndPiggys();

    // The cargo. Goods on their way into it are pending: reserve them, then commit. `isCheckOver` keeps to the places
    // that the cart has.
    CartPlaces GetPlaces() const;
    const CartCargo& Cargo() const { return cargo_; }
    std::int64_t GetEmptySpace(LoadedType type) const { return cargo_.GetEmptySpace(type, GetPlaces()); }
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

    // The same for one kind each. Units are birds.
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
    // For the crew, which the player puts together himself.
    void SetLoadedUnitCount(std::int32_t id, std::int64_t count, bool isCheckOver) {
      SetLoadedCount(LoadedType::Unit, id, count, isCheckOver);
    }
    void SetLoadedPiggyCount(std::int32_t id, std::int64_t count, bool isCheckOver) {
      SetLoadedCount(LoadedType::Piggy, id, count, isCheckOver);
    }

    std::int64_t GetTotalSpaceForUnitsAndPiggys() const { return GetPlaces().Workers; }
    std::int64_t GetTotalSpaceForUnits() const { return GetPlaces().Units; }
    std::int64_t GetTotalSpaceForPiggys() const { return GetPlaces().Piggies; }
    std::int64_t GetTotalSpaceForItemAndBabyPiggy() const { return GetPlaces().Gains; }
    std::int64_t GetEmptySpaceForUnitsAndPiggys() const { return cargo_.GetEmptyWorkerSpace(GetPlaces()); }
    std::int64_t GetEmptySpaceForUnits() const { return GetEmptySpace(LoadedType::Unit); }
    std::int64_t GetEmptySpaceForPiggys() const { return GetEmptySpace(LoadedType::Piggy); }
    std::int64_t GetEmptySpaceForItemAndBabyPiggy() const { return cargo_.GetEmptyGainSpace(GetPlaces()); }
    // These leave alone what is pending.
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

  // After the server's list replaced all carts.
  Signal<> OnResetCarts;

  void SetCarts(const std::vector<Proto_Cart>& records);
  // Adds a cart, or refreshes the one with that id.
  Cart& AddCart(const Proto_Cart& record);
  // A new cart of a row of the tables. False if there is no such row.
  bool AddCart(std::int16_t uniqueId, std::int16_t masterId);
  void DeleteCart(std::int16_t uniqueId);
  void SetLoaded(const Proto_CartLoaded& record);
  void AllCartPendingsToCartInventory();

  // The cart in use: on the map, or about to leave. Null for none.
  Cart* GetCart() const { return currentCartId_ ? GetCart(*currentCartId_) : nullptr; }
  void SetCart(std::int16_t id);
  std::int16_t GetCartBuildingUidReturn() const;  // its parking lot; 0 without a cart in use

  // Null for none. Do not keep a pointer: use Ref.
  Cart* GetCart(std::int16_t uniqueId) const;
  Cart* GetCartAtParkingLot(std::int16_t parkingLotUniqueId) const;
  Cart* GetCartAtMap(std::int32_t mapId) const;
  std::int16_t GetCartIdAtParkingLot(std::int16_t parkingLotUniqueId) const;  // -1 for none
  CartList GetCartArray() const;                                              // all, in the order in which they came
  // Birds or piggies of a kind that sit in any of them, and so aren't at home.
  std::int64_t GetCrewCountOnCarts(Cart::LoadedType type, std::int32_t id) const;
  CartList GetCartFree() const;  // those that are not parked
  CartList GetCartWithMasterId(std::int32_t cartMasterId) const;
  CartList GetCartWithType(CartType cartType) const;
  bool IsCartUpgrading() const;
  // At least 1.
  std::int32_t GetCartMaxLevelWithType(CartType cartType) const;
  // How many carts the cart lab can hold, those that are there included.
  std::int32_t GetCartLabEmptySpace() const;
  // The cart lab shows how many carts are in an upgrade, and how many upgrades the player hasn't seen.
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
