#pragma once

#include <any>

#include "client/ui/framework/widgets/RecyclingScroll.hpp"

namespace talvora {

// A recycling list that has its rows itself. Each view has a component derived from Item, which fills it.
class InfiniteScrollEx : public RecyclingScroll {
 public:
  // What a row is about, as the list's views expect it: mostly a pointer to a record of the player's state.
  using ItemInfo = std::any;
  class Item : public Component {
   public:
    virtual void OnUpdate(int /*index*/, const ItemInfo& /*info*/) {}
  };

  // Builds the views anew and forgets the rows.
  bool Init();
  void RefreshList();
  // Puts one view in the place of that row, and fills it; hides it where there is no such row.
  void RefreshItem(int currIndex, Item* item);

  std::vector<ItemInfo>& GetItemInfoList() { return items_; }
  int GetItemCount() const { return static_cast<int>(items_.size()); }
  const ItemInfo& GetItemInfo(int index) const { return items_.at(index); }

  void AddItems(const std::vector<ItemInfo>& items, bool refresh);
  void AddItem(ItemInfo item, bool refresh) { AddItems({std::move(item)}, refresh); }
  // These change the rows at once and then slide the views to their new places. Nothing slides, and nobody is told,
  // where a row is added or removed at the end.
  void InsertItems(int index, const std::vector<ItemInfo>& items, const Action<>& onComplete = {});
  void InsertItem(int index, ItemInfo item, const Action<>& onComplete = {}) {
    InsertItems(index, {std::move(item)}, onComplete);
  }
  void RemoveItem(int index, Action<> onComplete = {});
  void MoveItem(int from, int to, Action<> onComplete = {});

 private:
  void UpdateItem(int row, Object& view) override;
  bool Has(int index) const { return index >= 0 && index < GetItemCount(); }
  bool Hides(const ElementMoveInfo& move, int row) const override { return row == move.TargetIndex; }
  float Displacement(const ElementMoveInfo& move, int row) const override;

  std::vector<ItemInfo> items_;

  DESCRIBE(INHERITS(RecyclingScroll))
};

}  // namespace talvora
