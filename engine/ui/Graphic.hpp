#pragma once

#include "engine/ui/UiComponent.hpp"

namespace talvora {

class UiPainter;

// Something that is drawn in its rectangle, and takes pointers there. One an object.
class Graphic : public UiComponent {
 public:
  Colour colour() const { return colour_; }
  void setColour(Colour colour);
  void setOpacity(float alpha) { setColour(colour_.withAlpha(alpha)); }

  // Multiplied with the colour, for the looks of buttons and the like.
  void setTint(Colour tint);

  // Whether pointers hit it; otherwise they go to what lies below.
  bool touchable() const { return touchable_; }
  void setTouchable(bool touchable) { touchable_ = touchable; }
  // For a point of its rectangle, around the pivot.
  virtual bool hitAt(Vec2) const { return true; }

  virtual void paint(UiPainter& painter) = 0;
  // How far it may be painted beyond its rectangle, to either side: texts and shadows reach a little over it.
  virtual Vec2 overflow() const { return {200, 60}; }
  // Needs to be painted in every frame.
  virtual bool isMoving() const { return false; }
  // What it would like to measure; negative for no wish. The height may depend on the width.
  virtual Vec2 preferredSize(float width) const;

  static void Describe(TypeInfo<Graphic>& type);
  void onEnabled() override;
  void onDisabled() override;

 protected:
  // With the tint.
  Colour shownColour() const;

  Colour colour_, tint_;
  bool touchable_ = true;
};

}  // namespace talvora
