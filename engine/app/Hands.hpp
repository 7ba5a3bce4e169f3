#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>

#include "engine/ui/UiDriver.hpp"

namespace talvora {

// A player's fingers, mouse and keys. Each gesture sends real input events and runs the frames that it takes. Points
// are pixels from the lower left.
class Hands {
 public:
  // `frame` runs one frame of the game, of `frameSeconds`.
  Hands(World& world, std::function<void()> frame, float frameSeconds);

  World& world() const { return world_; }
  const UiDriver& ui() const { return ui_; }
  void wait(double seconds);
  // False where it isn't met in that time.
  bool waitFor(double seconds, const std::function<bool()>& isMet);

  // Where a finger would reach a widget or an object of the scene now; none while it is covered or out of sight.
  std::optional<Vec2> pointOn(const Object& object) const;
  // Its middle, whatever lies over it.
  std::optional<Vec2> middleOf(const Object& object) const;
  std::optional<Vec2> pointOf(Vec3 inWorld) const;
  // Waits until `what` (see UiDriver::findAll) can be reached, and a little for it to come to rest. Throws a
  // ScriptFailure that tells what is in the way.
  Vec2 reach(const std::string& what);

  void press(Vec2 point, int finger = 1);
  void move(Vec2 point, int finger = 1);
  void release(int finger = 1);
  Vec2 pointOfFinger(int finger) const;
  bool isTouching() const { return !fingers_.empty(); }

  void tap(Vec2 point);
  void flick(Vec2 from, Vec2 pixels);
  // Rests before it lifts the finger, so that nothing glides on.
  void drop(int finger = 1);
  // Two fingers around a point, which move by `pixels` and end `spread` times as far apart as they began.
  void twoFingers(Vec2 middle, Vec2 pixels, float spread);
  void wheel(Vec2 point, float notches);
  void rightClick(Vec2 point);
  void type(const std::string& text);
  void key(Key key) { ui_.key(key); }

 private:
  void push(WindowEvent::Kind kind, int finger, Vec2 point);
  void glide(Vec2 point, int finger, double seconds);
  int framesIn(double seconds) const;
  std::string obstacleOf(const std::string& what) const;
  std::string widgetsInReach() const;  // their names

  World& world_;
  std::function<void()> frame_;
  float frameSeconds_;
  UiDriver ui_;
  std::map<int, Vec2> fingers_;  // those that are down
};

}  // namespace talvora
