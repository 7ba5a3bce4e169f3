#pragma once

#include <functional>
#include <map>
#include <string>

#include "apps/playthrough/player/ScreenReader.hpp"
#include "engine/platform/Window.hpp"

namespace talvora {

// Simulates touches, the mouse and the keyboard. Each gesture sends real input events and runs the frames that it
// takes.
class InputSimulator {
 public:
  // `frame` must run one frame of the game, which takes `frameSeconds`.
  InputSimulator(World& world, std::function<void()> frame, float frameSeconds);

  World& world() const { return world_; }
  const ScreenReader& screenReader() const { return screenReader_; }
  void wait(double seconds);
  // Returns false if the condition isn't met in time.
  bool waitFor(double seconds, const std::function<bool()>& isMet);
  // Waits until `what` (see ScreenReader::findAll) has stopped moving and can be tapped, and returns the point to tap.
  // Throws a ScriptFailure that says what is in the way.
  Vec2 waitForTapPoint(const std::string& what);

  void press(Vec2 point, int finger = 1);
  void move(Vec2 point, int finger = 1);
  void release(int finger = 1);
  Vec2 pointOfFinger(int finger) const;
  bool isTouching() const { return !fingers_.empty(); }

  void tap(Vec2 point);
  void tap(std::string_view what) { tap(waitForTapPoint(std::string(what))); }
  void drag(Vec2 from, Vec2 pixels, double seconds = MoveSeconds);
  void flick(Vec2 from, Vec2 pixels);
  // Holds the finger still before lifting it, so that nothing keeps scrolling.
  void releaseAtRest(int finger = 1);
  // Moves two fingers around a point by `pixels`. At the end, they are `spread` times as far apart as at the start.
  void moveTwoFingers(Vec2 middle, Vec2 pixels, float spread);
  void wheel(Vec2 point, float notches);
  void rightClick(Vec2 point);
  void type(const std::string& text);
  void key(Key key);

 private:
  static constexpr double MoveSeconds = 0.3;

  void send(WindowEvent event);
  void slideTo(Vec2 point, int finger, double seconds);
  int framesIn(double seconds) const;

  World& world_;
  std::function<void()> frame_;
  float frameSeconds_;
  ScreenReader screenReader_;
  std::map<int, Vec2> fingers_;  // positions of the fingers that are down
};

}  // namespace talvora
