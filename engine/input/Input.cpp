/*
 * Turns queued window events into the state that the rest of a frame reads: touches, pointer,
 * wheel and keys. step() first ages the last frame's state, then lets process() apply events from
 * the front of the queue until one returns false. That event and those behind it stay queued for
 * the next step, which keeps their order. cancel() drops what is queued or held, and the following
 * step marks the touches as canceled.
 */
#include "engine/input/Input.hpp"

#include <algorithm>

namespace talvora {
namespace {

bool hasEnded(const Touch& touch) { return touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled; }

}  // namespace

void Input::step() {
  // Ended touches have been visible for one frame and go now. The loop below would otherwise bring
  // them back as stationary ones.
  std::erase_if(touches_, hasEnded);
  for (Touch& touch : touches_) {
    touch.phase = canceled_ ? TouchPhase::Canceled : TouchPhase::Stationary;
    touch.delta = Vec2(0);
  }
  typed_.clear();
  wheel_ = Vec2(0);
  rightPressed_ = rightClicked_ = canceled_ = false;
  while (!queue_.empty() && process(queue_.front())) queue_.pop_front();
}

void Input::cancel() {
  queue_.clear();
  held_.clear();
  canceled_ = true;
}

Touch* Input::touch(int finger) {
  const auto found =
      std::find_if(touches_.begin(), touches_.end(), [&](const Touch& touch) { return touch.finger == finger; });
  return found == touches_.end() ? nullptr : &*found;
}

// Returns false if the event must wait for the next frame.
bool Input::process(const WindowEvent& event) {
  if (rightPressed_ || rightClicked_) return false;  // other events wait, so that pointer() stays where the click was
  using Kind = WindowEvent::Kind;
  Touch* known = touch(event.pointer);
  switch (event.kind) {
    case Kind::PointerDown:
      // A second press of a finger that is still down is dropped. If its touch ended in this
      // frame, the press waits, or touch() could find two entries for one finger.
      if (known) return !hasEnded(*known);
      pointer_ = event.position;
      touches_.push_back({.finger = event.pointer,
                          .position = event.position,
                          .start = event.position,
                          .began = world_.time().unscaledNow});
      return true;
    case Kind::PointerMove:
      if (known && known->phase == TouchPhase::Began) return false;
      pointer_ = event.position;
      if (!known || hasEnded(*known) || event.position == known->position) return true;
      known->delta += event.position - known->position;
      known->position = event.position;
      known->phase = TouchPhase::Moved;
      return true;
    case Kind::PointerUp:
      if (!known || hasEnded(*known)) return true;
      // A press and release that arrive together take two frames: the first shows Began, the
      // second Ended.
      if (known->phase == TouchPhase::Began) return false;
      known->delta += event.position - known->position;
      known->position = pointer_ = event.position;
      known->phase = TouchPhase::Ended;
      return true;
    case Kind::RightDown:
    case Kind::RightClick:
      pointer_ = event.position;
      (event.kind == Kind::RightDown ? rightPressed_ : rightClicked_) = true;
      return true;
    case Kind::Wheel:
      pointer_ = event.position;
      wheel_ += event.wheel;
      return true;
    case Kind::KeyDown:
      if (!held(event.key)) held_.push_back(event.key);
      typed_.push_back(event);
      return true;
    case Kind::KeyUp:
      std::erase(held_, event.key);
      typed_.push_back(event);
      return true;
    case Kind::Text:
    case Kind::Composing:
      typed_.push_back(event);
      return true;
    default:
      return true;
  }
}

bool Input::pressed(Key key) const {
  return std::any_of(typed_.begin(), typed_.end(), [&](const WindowEvent& event) {
    // Repeats of a key that stays down don't count as new presses.
    return event.kind == WindowEvent::Kind::KeyDown && event.key == key && !event.repeated;
  });
}

bool Input::released(Key key) const {
  return std::any_of(typed_.begin(), typed_.end(), [&](const WindowEvent& event) {
    return event.kind == WindowEvent::Kind::KeyUp && event.key == key;
  });
}

bool Input::held(Key key) const { return std::find(held_.begin(), held_.end(), key) != held_.end(); }

}  // namespace talvora
