#pragma once

#include <deque>
#include <string>
#include <vector>

#include "engine/platform/Window.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

enum class TouchPhase { Began, Moved, Stationary, Ended, Canceled };

// A finger on the screen, or the mouse while its left button is pressed, in the current frame.
struct Touch {
  int finger = 0;
  TouchPhase phase = TouchPhase::Began;
  Vec2 position{0};  // pixels from the lower left
  Vec2 delta{0};     // since the last frame
  Vec2 start{0};
  double began = 0;  // when it began, in Time::unscaledNow
};

// The player's input in the current frame. The window, a test or a script adds events to a queue. Each frame processes
// at most one press or release per finger, so that no code misses a quick tap.
class Input {
 public:
  explicit Input(World& world) : world_(world) {}
  static Input& current() { return World::current().service<Input>(); }

  void push(WindowEvent event) { queue_.push_back(std::move(event)); }
  bool idle() const { return queue_.empty() && touches_.empty(); }
  // Processes the events of a frame. Called once per frame.
  void step();
  // Cancels all touches in the next frame. Call when the program goes to the background.
  void cancel();

  // Returns the touches in the order in which they began, including those that ended in this frame.
  const std::vector<Touch>& touches() const { return touches_; }
  int touchCount() const { return static_cast<int>(touches_.size()); }
  Vec2 pointer() const { return pointer_; }  // position of the mouse or the last touch
  Vec2 wheel() const { return wheel_; }      // notches in this frame
  // True in the frame in which the right mouse button was pressed or released.
  bool rightPressed() const { return rightPressed_; }
  bool rightClicked() const { return rightClicked_; }

  bool pressed(Key key) const;   // in this frame
  bool released(Key key) const;  // in this frame
  bool held(Key key) const;
  // This frame's key and text events in order, for text fields. The back key is Key::Escape.
  const std::vector<WindowEvent>& typedEvents() const { return typed_; }
  // Returns typedEvents() and clears it, so that only the open text field receives the keys.
  std::vector<WindowEvent> takeTypedEvents() { return std::exchange(typed_, {}); }

 private:
  bool process(const WindowEvent& event);
  Touch* touch(int finger);

  World& world_;
  std::deque<WindowEvent> queue_;
  std::vector<Touch> touches_;
  std::vector<WindowEvent> typed_;
  std::vector<Key> held_;
  Vec2 pointer_{0}, wheel_{0};
  bool rightPressed_ = false, rightClicked_ = false, canceled_ = false;
};

}  // namespace talvora
