/*
 * Splits one finger's drag between scrolling the list and carrying an item out of it. Events go to
 * ScrollRect until OnLeave's handler calls StartItemDrag; from then on they go to OnCarry, and
 * finally to OnDrop or OnCancel.
 */
#include "client/ui/kit/DragOutList.hpp"

#include <utility>

namespace talvora {

bool DragOutList::IsOutside(Vec2 screenPoint) const {
  // Local y counts from the pivot: with height 200 and pivot 0.5, the edges are -100 and 100.
  const float y = rect().fromScreen(screenPoint).y, bottom = -rect().pivot().y * rect().height();
  return LeavesUpwards ? y > bottom + rect().height() : y < bottom;
}

void DragOutList::onPrepareDrag(PointerEvent& event) {
  if (isCarrying_) return;
  pressed_ = event.target;
  finger_ = event.finger;
  ScrollRect::onPrepareDrag(event);
}

void DragOutList::onBeginDrag(PointerEvent& event) {
  if (event.finger != finger_) return;
  ScrollRect::onBeginDrag(event);
}

void DragOutList::onDrag(PointerEvent& event) {
  if (event.finger != finger_) return;
  if (pressed_ && IsOutside(event.position)) {
    OnLeave(*std::exchange(pressed_, nullptr), event);
    if (isCarrying_) {
      // Ends the scroll here, because onEndDrag won't reach ScrollRect once an item is carried.
      ScrollRect::onEndDrag(event);
      stopMovement();
    }
  }
  if (isCarrying_) return OnCarry(event);
  ScrollRect::onDrag(event);
}

void DragOutList::onEndDrag(PointerEvent& event) {
  if (event.finger != finger_) return;
  if (std::exchange(isCarrying_, false)) return event.isCanceled ? OnCancel() : OnDrop(event);
  ScrollRect::onEndDrag(event);
}

void DragOutList::onDisabled() {
  ScrollRect::onDisabled();
  pressed_ = nullptr;
  if (std::exchange(isCarrying_, false)) OnCancel();
}

}  // namespace talvora
