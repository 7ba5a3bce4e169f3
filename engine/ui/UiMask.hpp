#pragma once

#include "engine/ui/UiComponent.hpp"

namespace talvora {

class Image;
class UiPainter;

// Only shows descendants inside its rectangle or, if the object has an Image with a sprite, inside the sprite's shape.
// If the mask is a hole, only shows them outside. Pointers only hit visible parts.
class UiMask : public UiComponent {
 public:
  bool isHole() const { return hole_; }
  void setHole(bool hole);
  bool showsImage() const { return showsImage_; }
  void setShowsImage(bool shows);

  // True if descendants are visible at a point, which is relative to the pivot.
  bool isVisibleAt(Vec2 localPoint) const;

  // Call before and after drawing the descendants.
  void push(UiPainter& painter) const;
  void pop(UiPainter& painter) const;

  static void Describe(TypeInfo<UiMask>& type);
  void onEnabled() override;
  void onDisabled() override;

 private:
  const Image* image() const;
  bool isRectangular() const;

  bool hole_ = false;
  bool showsImage_ = true;
};

}  // namespace talvora
