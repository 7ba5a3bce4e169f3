/*
 * Forwards each step of a drag to ScrollRect first and then to the matching callback, so a
 * callback runs after the scroll view has handled the event. Callbacks that aren't set are
 * skipped.
 */
#pragma once

#include "engine/ui/widgets/ScrollRect.hpp"

namespace talvora {

// A scroll view that also reports drags to callbacks.
class ScrollRectDrag : public ScrollRect {
 public:
  Action<PointerEvent&> OnBeginDragItem, OnDragItem, OnEndDragItem;

  void onBeginDrag(PointerEvent& event) override {
    ScrollRect::onBeginDrag(event);
    if (OnBeginDragItem) OnBeginDragItem(event);
  }
  void onDrag(PointerEvent& event) override {
    ScrollRect::onDrag(event);
    if (OnDragItem) OnDragItem(event);
  }
  void onEndDrag(PointerEvent& event) override {
    ScrollRect::onEndDrag(event);
    if (OnEndDragItem) OnEndDragItem(event);
  }

  DESCRIBE(INHERITS(ScrollRect))
};

}  // namespace talvora
