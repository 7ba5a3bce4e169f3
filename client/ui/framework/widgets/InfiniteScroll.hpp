#pragma once

#include "client/ui/framework/widgets/RecyclingScroll.hpp"

namespace talvora {

// A list of any length. A callback fills its rows. One call is usually enough:
//   list->SetItems(friends_.size(), {this, &UIFriend::FillRow});
class InfiniteScroll : public RecyclingScroll {
 public:
  using Filler = Action<int, Object&>;
  Filler onUpdate;

  // Shows `count` rows. Keeps the scroll position if the list is already shown.
  void SetItems(std::size_t count, Filler fill);

  // Recreates the views and scrolls to the start. Call UpdateList to fill them. Returns false if there is no scroll
  // view, or if the row template has no size.
  bool Init();
  void UpdateList() { Refresh(); }  // call after the rows have changed
  void SetScale(Vec3 scale);

  // Animate the change of one row. Change the data and call UpdateList before InsertItem or RemoveItem. With MoveItem,
  // only change the data when onComplete is called.
  void InsertItem(int index, Action<> onComplete = {});
  void RemoveItem(int index, Action<> onComplete = {});
  void MoveItem(int from, int to, Action<> onComplete = {});

 private:
  void UpdateItem(int row, Object& view) override {
    if (onUpdate) onUpdate(row, view);
  }
  bool IsHiddenBy(const ElementMoveInfo& move, int row) const override { return row == move.Index; }
  float Displacement(const ElementMoveInfo& move, int row) const override;

  DESCRIBE(INHERITS(RecyclingScroll))
};

}  // namespace talvora
