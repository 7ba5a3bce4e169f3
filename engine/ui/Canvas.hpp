#pragma once

#include "engine/ui/UiComponent.hpp"

namespace talvora {

// The root of a UI, or a part of a UI with its own sorting order.
//
// A screen canvas fills the screen. Its size is 1280 x 720 units, or the template's `reference`. If the screen has
// another aspect ratio, the canvas is larger on one axis. It stands in front of the UI's camera, at UiSystem::Origin. A
// world canvas keeps its position in the game's world.
class Canvas : public UiComponent {
 public:
  enum class Space { Screen, World };

  Space space() const { return space_; }
  void setSpace(Space space);

  // Canvases with a higher number are drawn on top. A canvas inside another canvas ignores its number unless
  // overridesSorting() is true.
  int sortingOrder() const { return sortingOrder_; }
  void setSortingOrder(int order);
  bool overridesSorting() const { return overridesSorting_; }
  void setOverridesSorting(bool overrides);

  bool isRoot() const;
  // True for a screen canvas that isn't part of another canvas. Always false if the canvas overrides sorting, because
  // such a canvas is meant to be part of another one.
  bool fillsScreen() const { return space_ == Space::Screen && !overridesSorting_ && isRoot(); }
  // Adapts a screen canvas to the screen's size in pixels.
  void fitToScreen(Vec2 screen);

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
