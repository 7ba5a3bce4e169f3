#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/input/Input.hpp"

namespace talvora {

struct Finger {
  int index = 0;
  Vec2 position{0}, start{0}, delta{0};  // pixels from the lower left
  float age = 0;                         // seconds on the screen
  bool overUi = false;                   // now
  bool startedOverUi = false;
  std::string uiTag;   // of the topmost UI element under the finger
  bool moved = false;  // farther than a tap may
  bool held = false;
  bool canceled = false;  // ended for him, as by a call: he has let go of nothing
  // It came down right after another on the UI, which has gone from there meanwhile: it was meant for that.
  bool missedUi = false;
};

// Turns touches into gestures. The UI has had its pointer events before they are told.
class Gestures {
 public:
  explicit Gestures(World& world) : input_(world.service<Input>()), world_(world) {}
  static Gestures& current() { return World::current().service<Gestures>(); }

  Signal<const Finger&> fingerDown, fingerUp;
  Signal<const Finger&> fingerHeldDown;  // once for each finger that rests long enough
  Signal<const Finger&> fingerTap;       // told before fingerUp
  Signal<Vec2> soloDrag;                 // pixels that the only finger on the screen has moved
  // The distance of two fingers as a share of what it was in the last frame: above 1 they spread. The mouse wheel
  // stands in for them.
  Signal<float> pinch;

  const std::vector<Finger>& fingers() const { return fingers_; }
  bool isUiInUse() const;  // a finger on the screen came down on the UI

  float tapSeconds = 0.5f;
  float tapPixels = 25;  // that a finger may tremble; the UI keeps them in proportion to the screen
  float holdSeconds = 0.5f;

  // The UI answers here whether it lies under a point, and with which tag.
  std::function<std::optional<std::string>(Vec2)> uiAt;
  // Set by the UI: true if a new touch was probably meant for an element that has just disappeared.
  std::function<bool(int finger)> isAccidental;

  // The frame calls it once, after the UI.
  void step();

 private:
  void follow(const std::vector<Touch>& touches);
  void look(Finger& finger) const;

  Input& input_;
  World& world_;
  std::vector<Finger> fingers_;
};

}  // namespace talvora
