#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/World.hpp"

namespace talvora {

class RectTransform;
class Text;

// Finds widgets and objects of the scene as a player sees them, and the points where they can be tapped. Points are in
// pixels from the lower left corner.
class ScreenReader {
 public:
  explicit ScreenReader(World& world) : world_(world) {}

  // Returns the objects with this name or, if there are none, those that show this text. Inactive objects are only
  // included if `mayBeHidden` is true. In a path such as "UIShop/Timber/../Buy", each step is found at any depth below
  // the previous one, and ".." is the parent. "Row#2" is the second match in reading order.
  std::vector<Object*> findAll(std::string_view what, bool mayBeHidden = false) const;
  Object* find(std::string_view what) const;  // the first match, or null
  static std::string pathOf(const Object& object);
  static std::string visibleTextOf(const Text& label);  // the text without tags

  // False for a widget that has faded out or is off the screen.
  bool isInSight(const Object& object) const;
  std::optional<Vec2> toScreen(Vec3 inWorld) const;
  // Returns the object's centre, even if something covers it.
  std::optional<Vec2> centreOf(const Object& object) const;
  // Returns a point where a tap reaches the object, or null if it is covered or off the screen.
  std::optional<Vec2> findTapPoint(const Object& object) const;
  // Describes why `what` can't be tapped.
  std::string describeObstacle(const std::string& what) const;

 private:
  std::vector<Object*> findBelow(const std::vector<Object*>& tops, std::string_view step, bool mayBeHidden) const;
  std::optional<Vec2> findTapPointOnWidget(const RectTransform& rect) const;
  std::optional<Vec2> findTapPointInScene(const Object& object) const;
  std::string listTappableObjects() const;  // names of all widgets and scene objects that can be tapped

  World& world_;
};

}  // namespace talvora
