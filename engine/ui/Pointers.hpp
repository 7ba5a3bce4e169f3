#pragma once

#include <vector>

#include "engine/input/Input.hpp"
#include "engine/ui/PointerEvents.hpp"

namespace talvora {

class UiSystem;

// Turns touches into pointer events, and hands them to the components that take them.
class Pointers {
 public:
  Pointers(UiSystem& ui, World& world) : ui_(ui), world_(world), input_(world.service<Input>()) {}
  void step();

 private:
  struct Press {
    PointerEvent event;
    Ref<Object> clicked;  // what a release over it clicks
    Ref<Object> missed;   // what it would have clicked, had it not become a drag
    Ref<Object> dragged;  // what takes a drag, once it begins
    std::vector<Ref<Object>> entered;
  };

  void begin(const Touch& touch);
  void move(Press& press, const Touch& touch);
  void end(Press& press, bool canceled);
  int countClick(const Press& press);
  void explain(const Press& press, const Object& target) const;
  void hover(Press& press, Object* target);
  Object* topmost(Vec2 point);
  PointerEvent underMouse();

  UiSystem& ui_;
  World& world_;
  Input& input_;
  std::vector<Press> presses_;
  struct {
    Ref<Object> object;
    double time = 0;
  } lastClick_;  // that may become a double click
};

}  // namespace talvora
