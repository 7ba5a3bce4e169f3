#pragma once

#include <vector>

#include "engine/input/Input.hpp"
#include "engine/ui/PointerEvents.hpp"

namespace talvora {

class UiSystem;

// Turns touches into pointer events and sends them to the components' handlers.
class Pointers {
 public:
  Pointers(UiSystem& ui, World& world) : ui_(ui), world_(world), input_(world.service<Input>()) {}
  void step();
  // True if the player has just tapped at `point`, and the element there has since changed or disappeared. A new tap
  // was probably meant for the old element, so it clicks nothing. It can still start a drag.
  bool ignoresTapAt(Vec2 point);
  bool isAccidental(int finger) const;

 private:
  struct Press {
    PointerEvent event;
    Ref<Object> clicked;  // clicked if the finger is released over it
    Ref<Object> missed;   // would have been clicked if the press hadn't become a drag
    Ref<Object> dragged;  // receives the drag if there is one
    std::vector<Ref<Object>> entered;
    bool isAccidental = false;
  };
  // Identifies what a tap hits, to detect whether that has changed before the next tap.
  struct TapTarget {
    Handle receiver;
    std::uint32_t deactivations = 0;
    std::int64_t contentKey = 0;
    bool operator==(const TapTarget&) const = default;
  };

  TapTarget tapTargetAt(Vec2 point);
  void begin(const Touch& touch);
  void pressDown(Press& press, Object* target);
  void move(Press& press, const Touch& touch);
  void end(Press& press, bool canceled);
  int countClick(const Press& press);
  void logMissedClick(const Press& press, const Object& target) const;
  void hover(Press& press, Object* target);
  Object* topmostElementAt(Vec2 point);
  PointerEvent makeMouseEvent();

  UiSystem& ui_;
  World& world_;
  Input& input_;
  std::vector<Press> presses_;
  struct {
    TapTarget tapTarget;
    Vec2 place{0};
    double time = -1;
  } lastTap_;
  struct {
    Ref<Object> object;
    double time = 0;
  } lastClick_;  // to detect double clicks
};

}  // namespace talvora
