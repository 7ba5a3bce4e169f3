#pragma once

#include "engine/scene/World.hpp"

namespace talvora {

struct WindowEvent;

// The state of a finger or the mouse on the UI.
struct PointerEvent {
  int finger = 0;
  Vec2 position{0};  // screen pixels from the lower left
  Vec2 delta{0};     // since the last event
  Vec2 pressPosition{0};
  Vec2 scroll{0};        // in notches of the wheel
  Ref<Object> target;    // the topmost element under the pointer
  Ref<Object> pressed;   // the object that received the press
  Ref<Object> dragging;  // the object that receives the drag
  bool isDragging = false;
  bool isCanceled = false;  // the system ended the touch, for example because of a phone call
  int clicks = 1;           // 2 for the second click of a double click
};

// Derive a component from these classes to receive pointer events. Each event goes to the topmost element under the
// pointer or, if that has no enabled handler, to the nearest ancestor that has one. All handlers of that object receive
// the event.
//
// When the pointer is released, the order of events is: up, click, drop, end of the drag. If another object starts a
// drag, the pressed object receives an up event and no click.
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
// The right mouse button only causes this event.
class RightClickHandler {
 public:
  virtual ~RightClickHandler() = default;
  virtual void onRightClick(PointerEvent& event) = 0;
};
// Sent to the topmost element under the pointer and to all of its ancestors.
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
  virtual void onPrepareDrag(PointerEvent&) {}  // called on every press, even if no drag follows
  virtual void onBeginDrag(PointerEvent&) {}
  virtual void onDrag(PointerEvent& event) = 0;
  virtual void onEndDrag(PointerEvent&) {}
};
class DropHandler {
 public:
  virtual ~DropHandler() = default;
  virtual void onDrop(PointerEvent& event) = 0;  // event.dragging is the dropped object
};
class ScrollHandler {
 public:
  virtual ~ScrollHandler() = default;
  virtual void onScroll(PointerEvent& event) = 0;
};
// Receives all keyboard input while its object is selected.
class KeyHandler {
 public:
  virtual ~KeyHandler() = default;
  virtual bool wantsKeys() const = 0;
  virtual Rect caret() const = 0;  // in screen pixels
  virtual void onKeys(const std::vector<WindowEvent>& keys) = 0;
};

// A list row that is reused for another item when the list changes. If it has just changed, a quick second tap is
// ignored.
class ReusedRow {
 public:
  virtual ~ReusedRow() = default;
  virtual std::int64_t contentKey() const = 0;
};
// Normally, a quick second tap is ignored if the element has been hidden and shown again since the first tap. Derive
// from this class to receive such taps. For example, a dialogue closes and reopens for each line.
class TakesQuickTaps {
 public:
  virtual ~TakesQuickTaps() = default;
};

}  // namespace talvora
