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
    RightClick,  // the right button went up
    Wheel,
    KeyDown,
    KeyUp,
    Text,
    Composing,  // the letters that an input method is making; none once they have come as Text, or were given up
    Resized,
    Paused,
    Resumed,
    Quit,
  };
  Kind kind;
  int pointer = 0;   // 0 is the mouse's left button; fingers count from 1
  Vec2 position{0};  // pixels from the lower left
  Vec2 wheel{0};
  Key key = Key::Unknown;
  bool repeated = false;  // a key that is held down
  bool control = false, shift = false;
  std::string text;  // UTF-8, for Kind::Text and Kind::Composing
};

// The program's window with an OpenGL 3.3 context, which is current on the thread that made it.
class Window {
 public:
  struct Options {
    std::string title = "Talvora";
    int width = 1280, height = 720;
    bool hidden = false;  // never touches a display: pictures can be taken anywhere
  };

  // Hidden where there is no display. Throws std::runtime_error where no context can be had.
  explicit Window(const Options& options);
  ~Window();

  Vec2 size() const;  // in pixels
  bool hidden() const;
  std::vector<WindowEvent> events();  // since the last call
  // The display shows as many pictures a second, or the nearest number that it can show evenly. Returns the seconds of
  // each.
  double setFrameRate(int pictures);
  void show();  // swaps the buffers; waits for the display
  // As long as there is a caret, in pixels, the keyboard of a phone is open and texts come. Input methods put their
  // list of letters there.
  void editText(const std::optional<Rect>& caret);

 private:
  struct Impl;
  std::unique_ptr<Impl> impl_;
};

}  // namespace talvora
