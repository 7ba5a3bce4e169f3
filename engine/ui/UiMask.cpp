/*
 * Limits what is drawn of an object's descendants and where pointers hit them. While enabled, the
 * mask is entered in its rectangle, where UiSystem finds it: painting calls push and pop around
 * the descendants, and hit tests ask isVisibleAt.
 */
#include "engine/ui/UiMask.hpp"

#include "engine/ui/widgets/Image.hpp"
#include "engine/visual/UiPainter.hpp"

namespace talvora {

void UiMask::Describe(TypeInfo<UiMask>& type) {
  type.field("hole", &UiMask::hole_).field("showsImage", &UiMask::showsImage_);
}

void UiMask::onEnabled() {
  rect().mask = this;
  repaint();
}

void UiMask::onDisabled() {
  rect().mask = nullptr;
  repaint();
}

void UiMask::setHole(bool hole) {
  hole_ = hole;
  repaint();
}

void UiMask::setShowsImage(bool shows) {
  showsImage_ = shows;
  repaint();
}

// Null if the object has no enabled graphic or one of another type.
const Image* UiMask::image() const { return dynamic_cast<const Image*>(rect().graphic); }

// True if a rectangular clip is enough, which is faster than a mask.
bool UiMask::isRectangular() const { return !hole_ && !(image() && image()->sprite()); }

void UiMask::push(UiPainter& painter) const {
  const Rect area = rect().rect();
  if (isRectangular()) return painter.pushClip(area);
  const Image* shown = image();
  const Sprite sprite = shown ? shown->sprite() : Sprite();
  // A sliced sprite passes half its scaled size instead of the whole area: 64 wide at a scale of 1
  // gives 32.
  const bool isSliced = shown && shown->type() == Image::Type::Sliced;
  painter.pushMask(area, sprite, hole_, isSliced ? sprite.size() * shown->borderScale() * 0.5f : area.size);
}

// Decides anew which kind to remove, so the hole and the sprite must not change between push and
// pop.
void UiMask::pop(UiPainter& painter) const { isRectangular() ? painter.popClip() : painter.popMask(); }

bool UiMask::isVisibleAt(Vec2 localPoint) const {
  const bool inside = rect().rect().contains(localPoint) && (!image() || image()->alphaAt(localPoint) > 0.5f);
  return inside != hole_;
}

REGISTER_COMPONENT(UiMask);

}  // namespace talvora
