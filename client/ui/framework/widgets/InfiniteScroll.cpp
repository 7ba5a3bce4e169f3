/*
 * Connects a caller's callback to the recycled views. SetItems wraps the callback, builds the
 * views if needed, sets the length and fills them. The change methods only start animations, which
 * the base class plays by asking Displacement how many rows each view is shifted.
 */
#include "client/ui/framework/widgets/InfiniteScroll.hpp"

#include <utility>

#include "engine/scene/World.hpp"

namespace talvora {

void InfiniteScroll::SetItems(std::size_t count, Filler fill) {
  // Views can stand before the first row or after the last one. The wrapper hides those, so `fill`
  // only gets valid rows.
  onUpdate = {NoOwner, [rows = static_cast<int>(count), fill = std::move(fill)](int row, Object& view) {
                const bool exists = row >= 0 && row < rows;
                view.setActive(exists);
                if (exists) fill(row, view);
              }};
  if (!IsInit() && !Init()) return;
  SetContentLength(count);
  UpdateList();
}

bool InfiniteScroll::Init() {
  if (!Build()) return false;
  // Refresh without the callback, which may still belong to the previous data.
  Filler bound = std::exchange(onUpdate, nullptr);
  Refresh();
  onUpdate = std::move(bound);
  return true;
}

void InfiniteScroll::SetScale(Vec3 scale) {
  if (!m_ItemBase || m_ItemBase->object().localScale() == scale) return;
  // Changes the template only; views that are already cloned keep their scale until Init replaces
  // them.
  m_ItemBase->object().setLocalScale(scale);
  pitchScale_ = scale;
}

void InfiniteScroll::InsertItem(int index, Action<> onComplete) {
  // The shift runs from -1 to 0: the later rows start one row back and slide to their new places.
  Start({MoveType::AddElement, index, -1, -1, 1, std::move(onComplete)});
}
void InfiniteScroll::RemoveItem(int index, Action<> onComplete) {
  Start({MoveType::RemoveElement, index, -1, 1, -1, std::move(onComplete)});
}
void InfiniteScroll::MoveItem(int from, int to, Action<> onComplete) {
  // The data is still in the old order, so the shift runs from 0 to -1. Moving row 1 to 3 slides
  // rows 2 and 3 to places 1 and 2.
  Start({MoveType::MoveElement, from, to, 0, -1, std::move(onComplete)});
}

float InfiniteScroll::Displacement(const ElementMoveInfo& move, int row) const {
  const float scale = move.ScaleCurrent();
  const int from = move.Index, to = move.TargetIndex;
  if (move.Type != MoveType::MoveElement) return row > from ? scale : 0;
  if (from < row && row <= to) return scale;
  return to <= row && row < from ? -scale : 0;
}

}  // namespace talvora
