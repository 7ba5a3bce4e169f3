/*
 * Stores the rows in items_ and animates changes to them. A change edits items_ first, refreshes
 * the views, and then starts a move that shifts them back to their old places and lets them slide
 * to the new ones. Displacement and the hidden row therefore refer to the new order, unlike in
 * InfiniteScroll.
 */
#include "client/ui/framework/widgets/InfiniteScrollEx.hpp"

#include <algorithm>

#include "engine/scene/World.hpp"

namespace talvora {

bool InfiniteScrollEx::Init() {
  items_.clear();
  if (!Build()) return false;
  RefreshList();
  return true;
}

void InfiniteScrollEx::RefreshList() {
  SetContentLength(items_.size());
  Refresh();
}

void InfiniteScrollEx::RefreshItem(int currIndex, Item* item) {
  if (item) Refresh(currIndex, *rectOf(item->object()));
}

void InfiniteScrollEx::UpdateItem(int row, Object& view) {
  view.setActive(HasRow(row));
  auto* item = HasRow(row) ? view.get<Item>() : nullptr;
  if (item) item->OnUpdate(row, items_[row]);
}

void InfiniteScrollEx::AddItems(const std::vector<ItemInfo>& items, bool refresh) {
  items_.insert(items_.end(), items.begin(), items.end());
  if (refresh) RefreshList();
}

void InfiniteScrollEx::InsertItems(int index, const std::vector<ItemInfo>& items, const Action<>& onComplete) {
  // Also covers an empty list. No later row has to make room, so there is nothing to animate.
  if (index == GetItemCount()) return AddItems(items, true);
  if (!HasRow(index)) return;
  items_.insert(items_.begin() + index, items.begin(), items.end());
  RefreshList();
  // One move per new row, and their shifts add up. With two rows inserted at 2, the row now at 4
  // starts at -2, its old place. The callback goes with each move, not with the insertion as a
  // whole.
  for (int i = index; i < index + static_cast<int>(items.size()); ++i) {
    Start({MoveType::AddElement, i, i, -1, 1, onComplete});
  }
}

void InfiniteScrollEx::RemoveItem(int index, Action<> onComplete) {
  if (!HasRow(index)) return;
  items_.erase(items_.begin() + index);
  RefreshList();
  // Checks the shortened list: if the last row was removed, no row is left to slide.
  if (HasRow(index)) Start({MoveType::RemoveElement, index, -1, 1, -1, std::move(onComplete)});
}

void InfiniteScrollEx::MoveItem(int from, int to, Action<> onComplete) {
  if (!HasRow(from) || !HasRow(to) || from == to) return;
  const auto first = items_.begin();
  // Moving 1 to 3 turns A B C D into A C D B; moving 3 to 1 turns it into A D B C.
  if (from < to)
    std::rotate(first + from, first + from + 1, first + to + 1);
  else
    std::rotate(first + to, first + from, first + from + 1);
  RefreshList();
  // Update the target rows of moves that are still running.
  for (ElementMoveInfo& move : moves_) {
    // Keeps the right row hidden. If a move ends at 2 and another row goes from 1 to 3, its target
    // becomes 1. A removal's -1 fits no branch and stays.
    int& target = move.TargetIndex;
    if (target == from)
      target = to;
    else if (from < target && target <= to)
      --target;
    else if (to <= target && target < from)
      ++target;
  }
  // The shift runs from 1 to 0. After moving 1 to 3, rows 1 and 2 start at 2 and 3, where they
  // were before.
  Start({MoveType::MoveElement, from, to, 1, -1, std::move(onComplete)});
}

float InfiniteScrollEx::Displacement(const ElementMoveInfo& move, int row) const {
  const float scale = move.ScaleCurrent();
  const int from = move.Index, to = move.TargetIndex;
  if (move.Type != MoveType::MoveElement) return row >= from ? scale : 0;
  if (from <= row && row < to) return scale;
  return to < row && row <= from ? -scale : 0;
}

}  // namespace talvora
