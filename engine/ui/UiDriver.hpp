#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/ui/UiSystem.hpp"

namespace talvora {

// Uses the UI as a player does, for tests, scripts and pictures: it finds a widget and sends real input events.
class UiDriver {
 public:
  // `frame` runs one frame of the game.
  UiDriver(World& world, std::function<void()> frame);

  // The active objects of that name, or else those that show that text. In a path such as "UIShop/Timber/../Buy" each
  // step lies anywhere below the one before, and ".." is the parent. "Row#2" is the second as one reads the screen.
  std::vector<Object*> findAll(std::string_view what) const;
  Object* find(std::string_view what) const;  // the first
  static std::string pathOf(const Object& object);
  // Not a widget that has faded out or lies beside the screen.
  bool isInSight(const Object& object) const;
  // Where a finger would reach the widget; none while others lie over it.
  std::optional<Vec2> pointOn(const Object& widget) const;
  // The middle of the object, in screen pixels.
  Vec2 centre(const Object& object) const;

  // Each of these runs the frames that it takes. False, with a line in the log, where there is no such object or
  // another one lies over it.
  bool tap(std::string_view what);
  bool drag(std::string_view what, Vec2 pixels, int frames = 10);
  bool type(std::string_view field, std::string_view text);  // taps the field first

  void tapAt(Vec2 screenPoint);
  void dragAt(Vec2 screenPoint, Vec2 pixels, int frames = 10);
  void press(Vec2 screenPoint, int finger = 1);
  void move(Vec2 screenPoint, int finger = 1);
  void release(Vec2 screenPoint, int finger = 1);
  void key(Key key);
  void frames(int count);

 private:
  std::vector<Object*> findBelow(const std::vector<Object*>& tops, std::string_view step) const;
  std::optional<Vec2> findReachable(std::string_view what) const;
  void send(WindowEvent event);

  World& world_;
  std::function<void()> frame_;
};

}  // namespace talvora
