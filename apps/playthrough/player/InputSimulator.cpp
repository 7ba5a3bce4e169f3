/*
 * Turns gestures into window events and runs the game's frames between them, so time here is
 * counted in frames and not by a clock. The single-finger gestures are built from press(),
 * slideTo() and release(), which share the map of fingers that are down: a finger must be pressed
 * before it can move or lift. Nearly every event passes through send(), which gives the game one
 * frame to react to it.
 */
#include "apps/playthrough/player/InputSimulator.hpp"

#include <cmath>

#include "apps/playthrough/player/ScriptLine.hpp"
#include "engine/ui/UiSystem.hpp"
#include "engine/ui/widgets/Selectable.hpp"

namespace talvora {
namespace {

using Kind = WindowEvent::Kind;

constexpr double SecondsToReach = 20, SecondsToComeToRest = 1;
constexpr double FlickSeconds = 0.1, RestSeconds = 0.3;
constexpr float FingersApart = 0.25f;  // smallest distance between two fingers, as a share of the screen's height

bool isDisabled(const Object& object) {
  const auto* button = object.getInParents<Selectable>();
  return button && !button->isInteractable();
}

}  // namespace

InputSimulator::InputSimulator(World& world, std::function<void()> frame, float frameSeconds)
    : world_(world), frame_(std::move(frame)), frameSeconds_(frameSeconds), screenReader_(world) {}

// Rounds to the nearest frame, so that float error can't cost one: 0.3 s at 1/60 s per frame gives
// 18 frames, even if the division yields 17.9999.
int InputSimulator::framesIn(double seconds) const { return static_cast<int>(std::lround(seconds / frameSeconds_)); }

void InputSimulator::wait(double seconds) {
  for (int left = framesIn(seconds); left > 0; --left) frame_();
}

bool InputSimulator::waitFor(double seconds, const std::function<bool()>& isMet) {
  // The condition is checked before the first frame and once more after the last, so a condition
  // that already holds costs no frame.
  for (int left = framesIn(seconds); !isMet(); --left) {
    if (left <= 0) return false;
    frame_();
  }
  return true;
}

Vec2 InputSimulator::waitForTapPoint(const std::string& what) {
  std::optional<Vec2> point;
  Mat4 placement(0);
  int restlessFrames = 0;
  const bool isReached = waitFor(SecondsToReach, [&] {
    // Only the first match that can be reached is judged in each frame; covered matches are
    // skipped.
    for (const Object* object : screenReader_.findAll(what)) {
      const auto now = screenReader_.findTapPoint(*object);
      if (!now || world_.service<UiSystem>().ignoresTapAt(*now)) continue;
      // The exchange stores the new point and compares the one from the look before. `point`
      // starts empty, so at least two looks are needed before something counts as resting.
      const bool rests = std::exchange(point, now) == now;
      const bool keepsShape = std::exchange(placement, object->worldMatrix()) == object->worldMatrix();
      // Something that never rests, such as a pulsing button, is accepted after a while: at 60
      // frames per second, on the 61st restless look.
      return (rests && keepsShape && !isDisabled(*object)) || ++restlessFrames > framesIn(SecondsToComeToRest);
    }
    return false;
  });
  if (!isReached) throw ScriptFailure(screenReader_.describeObstacle(what));
  return *point;
}

void InputSimulator::send(WindowEvent event) {
  world_.service<Input>().push(std::move(event));
  frame_();
}

void InputSimulator::press(Vec2 point, int finger) {
  if (!fingers_.emplace(finger, point).second) throw ScriptFailure("this finger is already down");
  send({.kind = Kind::PointerDown, .pointer = finger, .position = point});
}

Vec2 InputSimulator::pointOfFinger(int finger) const {
  const auto found = fingers_.find(finger);
  if (found == fingers_.end()) throw ScriptFailure("this finger isn't down");
  return found->second;
}

void InputSimulator::move(Vec2 point, int finger) { slideTo(point, finger, MoveSeconds); }

void InputSimulator::slideTo(Vec2 point, int finger, double seconds) {
  const Vec2 from = pointOfFinger(finger);
  const int frames = framesIn(seconds);
  // Starts at 1 because the finger is already at `from`; the last step has the share 1 and lands
  // exactly on `point`.
  for (int i = 1; i <= frames; ++i)
    send({.kind = Kind::PointerMove, .pointer = finger, .position = glm::mix(from, point, float(i) / float(frames))});
  fingers_[finger] = point;
}

void InputSimulator::release(int finger) {
  const Vec2 point = pointOfFinger(finger);
  fingers_.erase(finger);
  send({.kind = Kind::PointerUp, .pointer = finger, .position = point});
}

void InputSimulator::tap(Vec2 point) {
  press(point);
  release();
}

void InputSimulator::drag(Vec2 from, Vec2 pixels, double seconds) {
  press(from);
  slideTo(from + pixels, 1, seconds);
  release();
}

void InputSimulator::flick(Vec2 from, Vec2 pixels) {
  press(from);
  slideTo(from + pixels * 0.75f, 1, FlickSeconds);
  fingers_[1] = from + pixels;  // jumps the rest of the way, so that the finger lifts while moving
  release();
}

void InputSimulator::releaseAtRest(int finger) {
  wait(RestSeconds);
  release(finger);
}

void InputSimulator::moveTwoFingers(Vec2 middle, Vec2 pixels, float spread) {
  // The smallest gap applies to whichever end is narrower. On a screen 1000 high, a spread of 2
  // goes from 250 to 500 pixels, and a spread of 0.5 from 500 to 250.
  const float half = FingersApart * world_.service<UiSystem>().screen().y / 2 / std::min(spread, 1.0f);
  const auto both = [&](Kind kind, float progress) {
    const Vec2 centre = middle + pixels * progress, aside(half * glm::mix(1.0f, spread, progress), 0);
    // The first finger's event is pushed without a frame, so that both fingers change within the
    // same one.
    world_.service<Input>().push({.kind = kind, .pointer = 1, .position = centre - aside});
    send({.kind = kind, .pointer = 2, .position = centre + aside});
  };
  both(Kind::PointerDown, 0);
  const int frames = framesIn(MoveSeconds);
  for (int i = 1; i <= frames; ++i) both(Kind::PointerMove, float(i) / float(frames));
  wait(RestSeconds);
  both(Kind::PointerUp, 1);
}

void InputSimulator::wheel(Vec2 point, float notches) {
  send({.kind = Kind::Wheel, .position = point, .wheel = {0, notches}});
}

void InputSimulator::rightClick(Vec2 point) {
  for (const Kind kind : {Kind::RightDown, Kind::RightClick}) send({.kind = kind, .position = point});
}

void InputSimulator::type(const std::string& text) { send({.kind = Kind::Text, .text = text}); }

void InputSimulator::key(Key key) {
  for (const Kind kind : {Kind::KeyDown, Kind::KeyUp}) send({.kind = kind, .key = key});
}

}  // namespace talvora
