/*
 * Enters a graphic in its rectangle while it is enabled and keeps its two colours. A new colour
 * only repaints, whereas enabling and disabling call markChanged().
 */
#include "engine/ui/Graphic.hpp"

namespace talvora {

void Graphic::Describe(TypeInfo<Graphic>& type) {
  type.field("colour", &Graphic::colour_).field("touchable", &Graphic::touchable_);
}

void Graphic::onEnabled() {
  rect().graphic = this;
  markChanged();
}

void Graphic::onDisabled() {
  // Another graphic may have entered itself in the meantime, and its pointer must stay.
  if (rect().graphic == this) rect().graphic = nullptr;
  markChanged();
}

void Graphic::setColour(Colour colour) {
  if (colour == colour_) return;
  colour_ = colour;
  repaint();
}

void Graphic::setTint(Colour tint) {
  if (tint == tint_) return;
  tint_ = tint;
  repaint();
}

Colour Graphic::tintedColour() const {
  return {colour_.r * tint_.r, colour_.g * tint_.g, colour_.b * tint_.b, colour_.a * tint_.a};
}

Vec2 Graphic::preferredSize(float) const { return Vec2(-1); }

}  // namespace talvora
