/*
 * Hands the start, the movement and the end of a drag straight to the matching callback. An owner
 * can set just the callbacks it needs, since empty ones are skipped.
 */
#pragma once

#include "engine/ui/PointerEvents.hpp"

namespace talvora {

// Reports drags of its object to callbacks.
class UIDragHandler : public Component, public DragHandler {
 public:
  Action<PointerEvent&> OnBeginDragItem, OnDragItem, OnEndDragItem;

  void onBeginDrag(PointerEvent& event) override {
    if (OnBeginDragItem) OnBeginDragItem(event);
  }
  void onDrag(PointerEvent& event) override {
    if (OnDragItem) OnDragItem(event);
  }
  void onEndDrag(PointerEvent& event) override {
    if (OnEndDragItem) OnEndDragItem(event);
  }

  DESCRIBE()
};

}  // namespace talvora
