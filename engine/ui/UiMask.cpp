#include "engine/ui/UiMask.hpp"

#include "engine/ui/widgets/Image.hpp"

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

void UiMask::push(UiPainter& painter) const {
  const auto* image = dynamic_cast<const Image*>(rect().graphic);
  if (!hole_ && !(image && image->sprite())) return painter.pushClip(rect().rect());
  const Rect area = rect().rect();
  if (!image || image->type() != Image::Type::Sliced)
    return painter.pushMask(area, image ? image->sprite() : Sprite(), hole_);
  painter.pushMask(area, image->sprite(), hole_, image->sprite().size() * image->borderScale() * 0.5f);
}

void UiMask::pop(UiPainter& painter) const {
  const auto* image = dynamic_cast<const Image*>(rect().graphic);
  if (!hole_ && !(image && image->sprite())) return painter.popClip();
  painter.popMask();
}

bool UiMask::shows(Vec2 localPoint) const {
  const auto* image = dynamic_cast<const Image*>(rect().graphic);
  const bool inside = rect().rect().contains(localPoint) && (!image || image->alphaAt(localPoint) > 0.5f);
  return inside != hole_;
}

REGISTER_COMPONENT(UiMask);

}  // namespace talvora
