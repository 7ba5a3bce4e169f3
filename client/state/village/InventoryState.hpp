#pragma once

#include <memory>
#include <vector>

#include "client/masterdata/RowKinds.hpp"
#include "client/state/rules/InventoryType.hpp"
#include "client/state/rules/Store.hpp"
#include "client/state/village/ItemMaking.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

// Materials, products and disposable items in the village, and the jobs of the factories.
class InventoryState {
 public:
  class InventoryManager : public ItemMaking {
   public:
    using InventoryType = talvora::InventoryType;
    using Sort = ItemSort;

    // Raised with the new total, not counting pending items.
    Signal<std::int64_t> OnChangeMaterial, OnChangeProduct, OnChangeDisposable;

    // `time` is when the items expire, in Unix seconds. If it is 0, one-day items expire at the next midnight, and all
    // others never.
    void AddItem(std::int32_t itemId, std::int64_t count, std::int64_t time, bool isCheckOver);
    // Adds pending items, which PendingItemToInventory moves to the inventory. Returns how many of them fit.
    std::int64_t AddItemAsync(std::int32_t itemId, std::int64_t count, std::int64_t time, bool isCheckOver);
    void PendingItemToInventory(std::int32_t itemId, std::int64_t count);
    void PendingItemAllToInventory();
    // Returns how many of the item are left.
    std::int64_t RemoveItem(std::int32_t itemId, std::int64_t count);
    // Doesn't count pending items.
    std::int64_t GetItemCount(std::int32_t itemId) const;
    // Negative if there are more items than the capacity allows.
    std::int64_t GetItemInventoryEmptySpace(std::int32_t itemId) const;

    std::int64_t GetTotalItemCount(Sort sort, bool exceptPending = false) const;
    // 0 for disposable items, because each of them has its own limit.
    std::int64_t GetItemInventorySize(Sort sort) const;
    std::vector<std::int32_t> GetItemList(Sort sort) const { return StoreOf(sort).Held.GetIdList(); }

    std::int64_t GetTotalMaterialItemCount(bool exceptPending = false) const {
      return GetTotalItemCount(Sort::Material, exceptPending);
    }
    std::int64_t GetMaterialItemInventorySize() const { return GetItemInventorySize(Sort::Material); }
    std::int64_t GetMaterialItemInventoryEmptySpace() const { return EmptySpace(Sort::Material); }
    bool IsMaterialInventoryFull() const { return EmptySpace(Sort::Material) <= 0; }
    std::int64_t GetMaterialItemCount(std::int32_t itemId) const { return GetItemCount(itemId); }
    std::vector<std::int32_t> GetMaterialItemList() const { return GetItemList(Sort::Material); }
    void AddMaterialItem(std::int32_t itemId, std::int64_t count, bool isCheckOver) {
      Add(Sort::Material, itemId, count, 0, isCheckOver);
    }

    std::int64_t GetTotalProductItemCount(bool exceptPending = false) const {
      return GetTotalItemCount(Sort::Product, exceptPending);
    }
    std::int64_t GetProductItemInventorySize() const { return GetItemInventorySize(Sort::Product); }
    std::int64_t GetProductItemInventoryEmptySpace() const { return EmptySpace(Sort::Product); }
    bool IsProductInventoryFull() const { return EmptySpace(Sort::Product) <= 0; }
    std::int64_t GetProductItemCount(std::int32_t itemId) const { return GetItemCount(itemId); }
    std::vector<std::int32_t> GetProductItemList() const { return GetItemList(Sort::Product); }
    void AddProductItem(std::int32_t itemId, std::int64_t count, bool isCheckOver) {
      Add(Sort::Product, itemId, count, 0, isCheckOver);
    }

    std::int64_t GetTotalDisposableItemCount(bool exceptPending = false) const {
      return GetTotalItemCount(Sort::Disposable, exceptPending);
    }
    // Returns how much space is left for this item. All disposable items together count towards its limit.
    std::int64_t GetDisposableItemInventoryEmptySpace(std::int32_t itemId) const;
    std::int64_t GetDisposableItemCount(std::int32_t itemId) const { return GetItemCount(itemId); }
    std::vector<std::int32_t> GetDisposableItemList() const { return GetItemList(Sort::Disposable); }
    bool HasExpiringItem(std::int32_t itemId) const { return StoreOf(Sort::Disposable).Held.HasExpiring(itemId); }
    // `time` is when the items expire, in Unix seconds, or 0 if they never do.
    void AddDisposableItem(std::int32_t itemId, std::int64_t count, std::int64_t time, bool isCheckOver) {
      Add(Sort::Disposable, itemId, count, time, isCheckOver);
    }
    // Sets the count that the server has sent.
    void SetDisposableItem(std::int32_t itemId, std::int64_t count, std::int64_t time);

    void Update() { UpdateItemMaking(); }

   private:
    Store& StoreOf(Sort sort) const;
    std::int64_t EmptySpace(Sort sort) const { return GetItemInventorySize(sort) - GetTotalItemCount(sort); }
    std::int64_t RoomFor(Sort sort, std::int32_t itemId, bool isCheckOver) const;
    void Add(Sort sort, std::int32_t itemId, std::int64_t count, std::int64_t time, bool isCheckOver);
    void NotifyChanged(Sort sort);

    mutable Store materials_, products_, disposables_;  // reading a count removes expired items
  };

  InventoryState();
  ~InventoryState();

  // Don't keep the reference: a new manager is created whenever the player enters the game.
  InventoryManager& GetItemManager() const { return *items_; }

 protected:
  void ResetItems();

 private:
  std::unique_ptr<InventoryManager> items_;
};

InventoryState::InventoryManager& Items();

}  // namespace talvora
