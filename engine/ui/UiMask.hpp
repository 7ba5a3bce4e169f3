#pragma once

#include "engine/ui/UiComponent.hpp"

namespace talvora {

class Image;
class UiPainter;

// Limits the drawing of all descendants to its rectangle or, if the object has an image with a sprite, to the sprite's
// shape. If hole() is true, it hides them there instead. Pointers only hit visible parts.
class UiMask : public UiComponent {
 public:
  bool hole() const { return hole_; }
  void setHole(bool hole);
  bool showsImage() const { return showsImage_; }
  void setShowsImage(bool shows);

  // True if descendants are visible at a point, which is relative to the pivot.
  bool shows(Vec2 localPoint) const;

  // Call before and after the descendants are drawn.
  void push(UiPainter& painter) const;
  void pop(UiPainter& painter) const;

  static void Describe(TypeInfo<UiMask>& type);
  void onEnabled() override;
  void onDisabled() override;

 private:
  const Image* image() const;
  bool isPlain() const;

  bool hole_ = false;
  bool showsImage_ = true;
};

}  // namespace talvora
