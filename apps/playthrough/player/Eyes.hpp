#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/World.hpp"

namespace talvora {

class RectTransform;
class Text;

// What a player sees: widgets and objects of the scene, and where a finger would reach them. Points are pixels from the
// lower left.
class Eyes {
 public:
  explicit Eyes(World& world) : world_(world) {}

  // The active objects of that name, or else those that show that text. In a path such as "UIShop/Timber/../Buy" each
  // step lies anywhere below the one before, and ".." is the parent. "Row#2" is the second as one reads the screen.
  std::vector<Object*> findAll(std::string_view what, bool mayBeHidden = false) const;
  Object* find(std::string_view what) const;  // the first
  static std::string pathOf(const Object& object);
  static std::string readingOf(const Text& label);  // its words, without tags

  // Not a widget that has faded out or lies beside the screen.
  bool isInSight(const Object& object) const;
  std::optional<Vec2> pointOf(Vec3 inWorld) const;
  // Whatever lies over it.
  std::optional<Vec2> middleOf(const Object& object) const;
  // Where a finger would reach it now; none while it is covered or out of sight.
  std::optional<Vec2> pointOn(const Object& object) const;
  // Why `what` can't be reached.
  std::string obstacleOf(const std::string& what) const;

 private:
  std::vector<Object*> findBelow(const std::vector<Object*>& tops, std::string_view step, bool mayBeHidden) const;
  std::optional<Vec2> pointOnWidget(const RectTransform& rect) const;
  std::optional<Vec2> pointInScene(const Object& object) const;
  std::string thingsInReach() const;  // the names of widgets and of what stands in the scene

  World& world_;
};

}  // namespace talvora
