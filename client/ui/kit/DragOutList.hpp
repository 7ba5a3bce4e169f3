#pragma once

#include "engine/scene/Describe.hpp"
#include "engine/ui/widgets/ScrollRect.hpp"

namespace talvora {

// A horizontal list from which the player can drag an item out, upwards or downwards. The list doesn't scroll while an
// item is dragged. The screen must decide which items can be dragged, and show the dragged item.
class DragOutList : public ScrollRect {
 public:
  bool LeavesUpwards = false;

  // Called with the pressed object when the finger leaves the list. Call StartItemDrag to start dragging the item.
  Action<Object&, PointerEvent&> OnLeave;
  Action<PointerEvent&> OnCarry, OnDrop;
  Action<> OnCancel;  // instead of OnDrop, if the list is hidden or the touch is cancelled

  void StartItemDrag() { isCarrying_ = true; }
  bool IsOutside(Vec2 screenPoint) const;

  void onPrepareDrag(PointerEvent& event) override;
  void onBeginDrag(PointerEvent& event) override;
  void onDrag(PointerEvent& event) override;
  void onEndDrag(PointerEvent& event) override;
  void onDisabled() override;

 private:
  Ref<Object> pressed_;  // null after OnLeave, which is called once per touch
  int finger_ = 0;
  bool isCarrying_ = false;

  DESCRIBE(INHERITS(ScrollRect), FIELDS(LeavesUpwards))
};

}  // namespace talvora
