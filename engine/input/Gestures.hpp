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
  float age = 0;                         // seconds since it touched the screen
  bool overUi = false;                   // at its current position
  bool startedOverUi = false;
  std::string uiTag;   // tag of the topmost UI element under the finger
  bool moved = false;  // too far for a tap
  bool held = false;
  bool canceled = false;  // ended by the system, for example because of a phone call
  bool missedUi = false;  // meant for a widget that has just disappeared
};

// Turns touches into gestures. The UI receives its pointer events first.
class Gestures {
 public:
  explicit Gestures(World& world) : input_(world.service<Input>()), world_(world) {}
  static Gestures& current() { return World::current().service<Gestures>(); }

  Signal<const Finger&> fingerDown, fingerUp;
  Signal<const Finger&> fingerHeldDown;  // called once if a finger rests for holdSeconds
  Signal<const Finger&> fingerTap;       // called before fingerUp
  Signal<Vec2> soloDrag;                 // movement in pixels while only one finger touches the screen
  // Called with the distance between two fingers relative to the previous frame: above 1 if they move apart. Also
  // called for the mouse wheel.
  Signal<float> pinch;

  const std::vector<Finger>& fingers() const { return fingers_; }
  bool isUiInUse() const;  // true while a finger that started on the UI is down

  float tapSeconds = 0.5f;
  float tapPixels = 25;  // maximum movement of a tap; the UI adapts it to the screen's size
  float holdSeconds = 0.5f;

  // Set by the UI: returns the tag of the topmost UI element at a point, or nothing if there is none.
  std::function<std::optional<std::string>(Vec2)> uiAt;
  // Set by the UI: true if a new touch was probably meant for an element that has just disappeared.
  std::function<bool(int finger)> isAccidental;

  // Called once per frame, after the UI.
  void step();

 private:
  void updateFingers(const std::vector<Touch>& touches);
  void updateUiBelow(Finger& finger) const;

  Input& input_;
  World& world_;
  std::vector<Finger> fingers_;
};

}  // namespace talvora
