#pragma once

#include "engine/ui/UiComponent.hpp"

namespace talvora {

// The root of a UI, or a part of one that is drawn by its own sorting order.
//
// A screen canvas fills the screen: its rectangle measures the reference resolution, widened on the axis on which the
// screen has more room. It stands in the world where the UI's camera sees it, see UiSystem::Origin. A world canvas
// stays where it is put.
class Canvas : public UiComponent {
 public:
  enum class Space { Screen, World };

  Space space() const { return space_; }
  void setSpace(Space space);

  // Higher ones are drawn over lower ones. On a canvas inside another one it counts only when it overrides.
  int sortingOrder() const { return sortingOrder_; }
  void setSortingOrder(int order);
  bool overridesSorting() const { return overridesSorting_; }
  void setOverridesSorting(bool overrides);

  bool isRoot() const;
  // One that overrides the sorting is meant for a place inside another canvas, even before it has come there.
  bool fillsScreen() const { return space_ == Space::Screen && !overridesSorting_ && isRoot(); }
  // Fits a screen canvas to the screen.
  void fit(Vec2 screen);

  static void Describe(TypeInfo<Canvas>& type);
  void onEnabled() override;
  void onDisabled() override;
  void onFieldSet() override;

 private:
  Space space_ = Space::Screen;
  Vec2 reference_{1280, 720};
  int sortingOrder_ = 0;
  bool overridesSorting_ = false;
};

}  // namespace talvora
