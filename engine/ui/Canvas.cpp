/*
 * Enters a canvas in its own rectangle and in the UI system while it is enabled. The setters go
 * through onFieldSet(), which adds an active canvas again and marks it as changed.
 */
#include "engine/ui/Canvas.hpp"

#include "engine/ui/UiSystem.hpp"

namespace talvora {

void Canvas::Describe(TypeInfo<Canvas>& type) {
  type.field("space", &Canvas::space_)
      .field("reference", &Canvas::reference_)
      .field("sortingOrder", &Canvas::sortingOrder_)
      .field("overridesSorting", &Canvas::overridesSorting_);
}

void Canvas::onEnabled() {
  rect().canvas = this;
  ui().addCanvas(*this);
}

void Canvas::onDisabled() {
  rect().canvas = nullptr;
  ui().removeCanvas(*this);
}

void Canvas::onFieldSet() {
  if (isActiveAndEnabled()) ui().addCanvas(*this);
  markChanged();
}

void Canvas::setSpace(Space space) {
  space_ = space;
  onFieldSet();
}

void Canvas::setSortingOrder(int order) {
  sortingOrder_ = order;
  onFieldSet();
}

void Canvas::setOverridesSorting(bool overrides) {
  overridesSorting_ = overrides;
  onFieldSet();
}

// A disabled canvas above doesn't count, because onDisabled() clears the pointer that is tested
// here.
bool Canvas::isRoot() const {
  for (const Object* above = object().parent(); above; above = above->parent()) {
    if (const RectTransform* rect = rectOf(*above); rect && rect->canvas) return false;
  }
  return true;
}

// The smaller ratio makes the whole reference area fit. With 1920 x 1200 pixels and a reference of
// 1280 x 720, the scale is min(1.5, 1.67) = 1.5 and the canvas measures 1280 x 800 units.
void Canvas::fitToScreen(Vec2 screen) {
  const float scale = std::min(screen.x / reference_.x, screen.y / reference_.y);
  rect().setAnchor({0.5f, 0.5f});
  rect().setPivot({0.5f, 0.5f});
  rect().setSize(screen / scale);
  object().setLocalScale(Vec3(scale));
  object().setPosition(UiSystem::Origin + Vec3(screen * 0.5f, 0));
}

REGISTER_COMPONENT(Canvas);

}  // namespace talvora
