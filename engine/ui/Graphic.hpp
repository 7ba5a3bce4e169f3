#pragma once

#include "engine/ui/UiComponent.hpp"

namespace talvora {

class UiPainter;

// Base class of everything that is drawn in a UI rectangle. Also receives pointer events there. Add at most one to an
// object.
class Graphic : public UiComponent {
 public:
  Colour colour() const { return colour_; }
  void setColour(Colour colour);
  void setOpacity(float alpha) { setColour(colour_.withAlpha(alpha)); }

  // Sets a second colour that is multiplied with the first. Buttons use it to show their state.
  void setTint(Colour tint);

  // If false, pointers pass through to the elements below.
  bool touchable() const { return touchable_; }
  void setTouchable(bool touchable) { touchable_ = touchable; }
  // Return false to let pointers pass through at this point. The point is relative to the pivot.
  virtual bool blocksPointerAt(Vec2) const { return true; }

  virtual void paint(UiPainter& painter) = 0;
  // How far the graphic may extend beyond its rectangle on each side, for example with shadows.
  virtual Vec2 overflow() const { return {200, 60}; }
  // True if the graphic must be drawn again in each frame.
  virtual bool isAnimated() const { return false; }
  // Returns the size that the content needs, or a negative size if the graphic fits any size. The height may depend on
  // `width`.
  virtual Vec2 preferredSize(float width) const;

  static void Describe(TypeInfo<Graphic>& type);
  void onEnabled() override;
  void onDisabled() override;

 protected:
  Colour tintedColour() const;

  Colour colour_, tint_;
  bool touchable_ = true;
};

}  // namespace talvora
