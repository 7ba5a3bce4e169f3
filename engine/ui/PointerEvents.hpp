#pragma once

#include "engine/scene/World.hpp"

namespace talvora {

struct WindowEvent;

// One finger, or the mouse, on its way over the UI.
struct PointerEvent {
  int finger = 0;
  Vec2 position{0};  // screen pixels from the lower left
  Vec2 delta{0};     // since the last event
  Vec2 pressPosition{0};
  Vec2 scroll{0};        // notches of the wheel
  Ref<Object> target;    // the topmost element under the pointer
  Ref<Object> pressed;   // what took the press
  Ref<Object> dragging;  // what takes the drag
  bool isDragging = false;
  bool isCanceled = false;  // the touch was ended for him, as by a call
  int clicks = 1;           // on a click: 2 where it is the second of a double click
};

// A component takes pointer events by deriving from these. An event goes to the nearest object, from the topmost
// element under the pointer upwards, that has an enabled component for it, and there to all such components.
// On one release the order is up, click, and drop or end of the drag. A press whose drag is taken over by another
// object ends there: up, without a click.
class PointerDownHandler {
 public:
  virtual ~PointerDownHandler() = default;
  virtual void onPointerDown(PointerEvent& event) = 0;
};
class PointerUpHandler {
 public:
  virtual ~PointerUpHandler() = default;
  virtual void onPointerUp(PointerEvent& event) = 0;
};
class PointerClickHandler {
 public:
  virtual ~PointerClickHandler() = default;
  virtual void onPointerClick(PointerEvent& event) = 0;
};
// The mouse's right button presses and drags nothing.
class RightClickHandler {
 public:
  virtual ~RightClickHandler() = default;
  virtual void onRightClick(PointerEvent& event) = 0;
};
// Told to every object from the topmost element up to the root.
class PointerEnterHandler {
 public:
  virtual ~PointerEnterHandler() = default;
  virtual void onPointerEnter(PointerEvent& event) = 0;
};
class PointerExitHandler {
 public:
  virtual ~PointerExitHandler() = default;
  virtual void onPointerExit(PointerEvent& event) = 0;
};
class DragHandler {
 public:
  virtual ~DragHandler() = default;
  virtual void onPrepareDrag(PointerEvent&) {}  // a press that may become a drag
  virtual void onBeginDrag(PointerEvent&) {}
  virtual void onDrag(PointerEvent& event) = 0;
  virtual void onEndDrag(PointerEvent&) {}
};
class DropHandler {
 public:
  virtual ~DropHandler() = default;
  virtual void onDrop(PointerEvent& event) = 0;  // event.dragging is what was dropped
};
class ScrollHandler {
 public:
  virtual ~ScrollHandler() = default;
  virtual void onScroll(PointerEvent& event) = 0;
};
// Gets the keys and texts of a frame while its object is the selected one; nobody else sees them.
class KeyHandler {
 public:
  virtual ~KeyHandler() = default;
  virtual bool wantsKeys() const = 0;
  virtual Rect caret() const = 0;  // in screen pixels
  virtual void onKeys(const std::vector<WindowEvent>& keys) = 0;
};

// A row of a list that is reused for another item when the list changes. A quick second tap must not hit that item.
class ReusedRow {
 public:
  virtual ~ReusedRow() = default;
  virtual std::int64_t shownItemId() const = 0;
};
// Derive from this class if several quick taps should all count, even if the element is replaced in between. For
// example, each tap in a dialogue shows the next text.
class TakesQuickTaps {
 public:
  virtual ~TakesQuickTaps() = default;
};

}  // namespace talvora
