#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Math.hpp"

namespace talvora {

enum class Key {
  Unknown,
  Escape,
  Enter,
  Backspace,
  Delete,
  Tab,
  Space,
  Left,
  Right,
  Up,
  Down,
  Home,
  End,
  PageUp,
  PageDown,
  Shift,
  Control,
  Alt,
  F1,
  F2,
  F3,
  F4,
  F5,
  F6,
  F7,
  F8,
  F9,
  F10,
  F11,
  F12,
  Digit0,
  Digit1,
  Digit2,
  Digit3,
  Digit4,
  Digit5,
  Digit6,
  Digit7,
  Digit8,
  Digit9,
  A,
  B,
  C,
  D,
  E,
  F,
  G,
  H,
  I,
  J,
  K,
  L,
  M,
  N,
  O,
  P,
  Q,
  R,
  S,
  T,
  U,
  V,
  W,
  X,
  Y,
  Z,
};

struct WindowEvent {
  enum class Kind {
    PointerDown,
    PointerMove,
    PointerUp,
    RightDown,
    RightClick,  // when the button is released
    Wheel,
    KeyDown,
    KeyUp,
    Text,
    Composing,  // unfinished text of an input method; empty when it is finished or cancelled
    Resized,
    Paused,
    Resumed,
    Quit,
  };
  Kind kind;
  int pointer = 0;   // 0 for the left mouse button, from 1 on for fingers
  Vec2 position{0};  // pixels from the lower left
  Vec2 wheel{0};
  Key key = Key::Unknown;
  bool repeated = false;  // by holding the key down
  bool control = false, shift = false;
  std::string text;  // UTF-8, for Kind::Text and Kind::Composing
};

// The program's window, with an OpenGL 3.3 context that is current on the thread that created the window.
class Window {
 public:
  struct Options {
    std::string title = "Talvora";
    int width = 1280, height = 720;
    bool hidden = false;  // needs no display, so it works on any machine
  };

  // The window is hidden if there is no display. Throws std::runtime_error if OpenGL isn't available.
  explicit Window(const Options& options);
  ~Window();

  Vec2 size() const;  // in pixels
  bool hidden() const;
  std::vector<WindowEvent> events();  // since the last call
  // Sets the frame rate to `pictures` per second, or to the nearest rate that divides the display's refresh rate.
  // Returns the seconds per picture.
  double setFrameRate(int pictures);
  void show();  // swaps the buffers and waits for the display
  // Starts text input, which opens a phone's keyboard, or ends it if there is no caret. Input methods show their
  // suggestions at the caret, which is in pixels.
  void setTextInput(const std::optional<Rect>& caret);

 private:
  struct Impl;
  std::unique_ptr<Impl> impl_;
};

}  // namespace talvora
