#pragma once

#include "client/ui/framework/widgets/RecyclingScroll.hpp"

namespace talvora {

// A list of any length that doesn't know its rows. Mostly one call is enough:
//   list->SetItems(friends_.size(), {this, &UIFriend::FillRow});
class InfiniteScroll : public RecyclingScroll {
 public:
  using Filler = Action<int, Object&>;
  Filler onUpdate;

  // Shows so many rows, and keeps the place of a list that is shown already.
  void SetItems(std::size_t count, Filler fill);

  // Builds the views anew, at the list's start; UpdateList fills them. False where that isn't possible.
  bool Init();
  void UpdateList() { Refresh(); }  // after the rows have changed
  void SetScale(Vec3 scale);

  // Animate a change of one row. Insert or remove the row itself before, and update the list; move it in onComplete,
  // after which the views are filled anew.
  void InsertItem(int index, Action<> onComplete = {});
  void RemoveItem(int index, Action<> onComplete = {});
  void MoveItem(int from, int to, Action<> onComplete = {});

 private:
  void UpdateItem(int row, Object& view) override {
    if (onUpdate) onUpdate(row, view);
  }
  bool Hides(const ElementMoveInfo& move, int row) const override { return row == move.Index; }
  float Displacement(const ElementMoveInfo& move, int row) const override;

  DESCRIBE(INHERITS(RecyclingScroll))
};

}  // namespace talvora
