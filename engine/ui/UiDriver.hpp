#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/ui/UiSystem.hpp"

namespace talvora {

// Uses the UI as a player does, for tests, scripts and pictures: it finds a widget and sends real input events.
class UiDriver {
 public:
  // `frame` runs one frame of the game.
  UiDriver(World& world, std::function<void()> frame);

  // An active object by its path ("UIShop/Panel/Close"), its name or the text that it shows.
  Object* find(std::string_view what) const;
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
  Object* findReachable(std::string_view what) const;
  void send(WindowEvent event);

  World& world_;
  std::function<void()> frame_;
};

}  // namespace talvora
