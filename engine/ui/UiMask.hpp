#pragma once

#include "engine/ui/UiComponent.hpp"

namespace talvora {

class Image;
class UiPainter;

// Shows what lies below its object only inside the rectangle or, where the object has an image with a sprite, where
// that sprite is. As a hole it is the other way round. Pointers follow what is shown.
class UiMask : public UiComponent {
 public:
  bool hole() const { return hole_; }
  void setHole(bool hole);
  bool showsImage() const { return showsImage_; }
  void setShowsImage(bool shows);

  // Whether something below is shown at a point of the rectangle, around the pivot.
  bool shows(Vec2 localPoint) const;

  // Around the painting of what lies below.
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
