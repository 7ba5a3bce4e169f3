#pragma once

#include <any>

#include "client/ui/framework/widgets/RecyclingScroll.hpp"

namespace talvora {

// A list that stores the data of its rows, and reuses a few views to show them. Each view needs a component derived
// from Item, which displays the data of a row.
class InfiniteScrollEx : public RecyclingScroll {
 public:
  // The data of one row of the list, such as an achievement's serial or a pointer to a beginner mission.
  using ItemInfo = std::any;
  class Item : public Component {
   public:
    virtual void OnUpdate(int /*index*/, const ItemInfo& /*info*/) {}
  };

  // Removes all rows. Must be called before rows are added. Returns false if the list's template is incomplete.
  bool Init();
  void RefreshList();
  // Shows the row `currIndex` in `item`. Hides `item` if there is no such row.
  void RefreshItem(int currIndex, Item* item);

  std::vector<ItemInfo>& GetItemInfoList() { return items_; }
  int GetItemCount() const { return static_cast<int>(items_.size()); }
  const ItemInfo& GetItemInfo(int index) const { return items_.at(index); }

  void AddItems(const std::vector<ItemInfo>& items, bool refresh);
  void AddItem(ItemInfo item, bool refresh) { AddItems({std::move(item)}, refresh); }
  // Change the rows immediately, and then animate the views. If rows are added or removed at the end of the list, there
  // is no animation, and `onComplete` isn't called.
  void InsertItems(int index, const std::vector<ItemInfo>& items, const Action<>& onComplete = {});
  void InsertItem(int index, ItemInfo item, const Action<>& onComplete = {}) {
    InsertItems(index, {std::move(item)}, onComplete);
  }
  void RemoveItem(int index, Action<> onComplete = {});
  void MoveItem(int from, int to, Action<> onComplete = {});

 private:
  void UpdateItem(int row, Object& view) override;
  bool HasRow(int index) const { return index >= 0 && index < GetItemCount(); }
  bool IsHiddenBy(const ElementMoveInfo& move, int row) const override { return row == move.TargetIndex; }
  float Displacement(const ElementMoveInfo& move, int row) const override;

  std::vector<ItemInfo> items_;

  DESCRIBE(INHERITS(RecyclingScroll))
};

}  // namespace talvora
