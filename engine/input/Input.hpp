#pragma once

#include <deque>
#include <string>
#include <vector>

#include "engine/platform/Window.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

enum class TouchPhase { Began, Moved, Stationary, Ended, Canceled };

// A finger on the screen, or the mouse with its button down, as it stands in this frame.
struct Touch {
  int finger = 0;
  TouchPhase phase = TouchPhase::Began;
  Vec2 position{0};  // pixels from the lower left
  Vec2 delta{0};     // since the last frame
  Vec2 start{0};
  double began = 0;  // unscaled game time
};

// What the player does, frame by frame. The window, a test or a script pushes events; each frame takes them in order,
// but never a second press or release of one finger: that waits for the next frame, so that nobody misses it.
class Input {
 public:
  explicit Input(World& world) : world_(world) {}
  static Input& current() { return World::current().service<Input>(); }

  void push(WindowEvent event) { queue_.push_back(std::move(event)); }
  bool idle() const { return queue_.empty() && touches_.empty(); }
  // Takes the events of one frame. The frame calls it once.
  void step();
  // Ends all touches as cancelled in the next frame, as when the program goes to the background.
  void cancel();

  // In the order in which the fingers came; those lifted in this frame are still there.
  const std::vector<Touch>& touches() const { return touches_; }
  int touchCount() const { return static_cast<int>(touches_.size()); }
  Vec2 pointer() const { return pointer_; }  // where the mouse or the last touch is
  Vec2 wheel() const { return wheel_; }      // notches turned in this frame
  // The mouse's right button went down, or up, in this frame, where the pointer is.
  bool rightPressed() const { return rightPressed_; }
  bool rightClicked() const { return rightClicked_; }

  bool pressed(Key key) const;   // went down in this frame
  bool released(Key key) const;  // went up in this frame
  bool held(Key key) const;
  // Keys and texts of this frame in their order, for text fields. The back key is Key::Escape.
  const std::vector<WindowEvent>& typed() const { return typed_; }
  // An open text field keeps them to itself.
  std::vector<WindowEvent> takeTyped() { return std::exchange(typed_, {}); }

 private:
  bool take(const WindowEvent& event);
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
