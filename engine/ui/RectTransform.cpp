/*
 * Computes a rectangle's size and position from its parent's area, the anchors, the pivot and two
 * offsets. Nothing derived is stored here: size, rect and localPosition calculate their results on
 * each call, so they follow the parent. Setters do nothing if the value is unchanged; otherwise
 * they invalidate the placement and, if the size may be affected, request a repaint and a new
 * layout from UiSystem.
 */
#include "engine/ui/RectTransform.hpp"

#include "engine/ui/UiSystem.hpp"

namespace talvora {
namespace {

// Without a parent that has a placement, the area is empty, so anchors contribute nothing and the
// size is just sizeDelta_.
Rect parentArea(const Object& object) {
  const Object* parent = object.parent();
  return parent && parent->placement() ? parent->placement()->area() : Rect{};
}

}  // namespace

void RectTransform::Describe(TypeInfo<RectTransform>& type) {
  type.field("anchorMin", &RectTransform::anchorMin_)
      .field("anchorMax", &RectTransform::anchorMax_)
      .field("pivot", &RectTransform::pivot_)
      .field("anchoredPosition", &RectTransform::anchoredPosition_)
      .field("sizeDelta", &RectTransform::sizeDelta_);
}

void RectTransform::onAttached() {
  // Keeps the position that the object had before this component was added.
  anchoredPosition_ += object().localPosition();
  object().setLocalPosition(Vec3(0));
  object().setPlacement(this);
}
void RectTransform::onEnabled() { onReordered(); }
void RectTransform::onDisabled() { onReordered(); }
void RectTransform::onDestroyed() { object().setPlacement(nullptr); }
void RectTransform::onFieldSet() { onResized(); }

void RectTransform::setAnchors(Vec2 min, Vec2 max) {
  if (min == anchorMin_ && max == anchorMax_) return;
  anchorMin_ = min;
  anchorMax_ = max;
  onResized();
}

void RectTransform::setPivot(Vec2 pivot) {
  if (pivot == pivot_) return;
  pivot_ = pivot;
  onResized();
}

// Requests no layout, unlike the other setters, because moving doesn't change the size.
void RectTransform::setAnchoredPosition(Vec3 position) {
  if (position == anchoredPosition_) return;
  anchoredPosition_ = position;
  object().invalidatePlacement();
}

void RectTransform::setSizeDelta(Vec2 delta) {
  if (delta == sizeDelta_) return;
  sizeDelta_ = delta;
  onResized();
}

// With a parent 800 wide, anchors at 0.25 and 0.75 and a delta of -20, the width is 800 * 0.5 - 20
// = 380.
Vec2 RectTransform::size() const { return parentArea(object()).size * (anchorMax_ - anchorMin_) + sizeDelta_; }

void RectTransform::setSize(Vec2 size) { setSizeDelta(size - parentArea(object()).size * (anchorMax_ - anchorMin_)); }

// The arguments are margins. With left 10, right 30 and a pivot of 0.5, the delta is -40 and the
// position -10: in a parent 800 wide, the rectangle reaches from 10 to 770.
void RectTransform::stretch(float left, float bottom, float right, float top) {
  setAnchors({0, 0}, {1, 1});
  setSizeDelta({-left - right, -bottom - top});
  setAnchoredPosition(Vec2(lerp(left, -right, pivot_.x), lerp(bottom, -top, pivot_.y)));
}

// In local coordinates the pivot is the origin: a width of 100 and a pivot of 0.5 give -50 to 50.
Rect RectTransform::rect() const {
  const Vec2 extent = size();
  return {-pivot_ * extent, extent};
}

// The order is lower left, upper left, upper right, lower right.
std::array<Vec3, 4> RectTransform::worldCorners() const {
  const Rect own = rect();
  const Vec2 min = own.min, max = own.max();
  return {object().toWorld({min, 0}), object().toWorld({min.x, max.y, 0}), object().toWorld({max, 0}),
          object().toWorld({max.x, min.y, 0})};
}

Vec2 RectTransform::fromScreen(Vec2 pixel) const { return ui().fromScreen(*this, pixel); }
Vec2 RectTransform::toScreen(Vec2 localPoint) const { return ui().toScreen(*this, localPoint); }

void RectTransform::layoutNow() {
  ui().requestLayout(*this);
  ui().layout();
}

RectTransform* RectTransform::parentRect() const {
  const Object* parent = object().parent();
  return parent ? rectOf(*parent) : nullptr;
}

UiSystem& RectTransform::ui() const {
  if (!ui_) ui_ = &world().service<UiSystem>();
  return *ui_;
}

Vec3 RectTransform::localPosition() const {
  const Rect above = parentArea(object());
  // The pivot also picks the reference point between the anchors: anchors at 0.2 and 0.6 with a
  // pivot of 0.5 give 0.4.
  const Vec2 anchor = anchorMin_ + (anchorMax_ - anchorMin_) * pivot_;
  return Vec3(above.min + above.size * anchor, 0) + anchoredPosition_;
}

void RectTransform::setLocalPosition(Vec3 position) { anchoredPosition_ += position - localPosition(); }

void RectTransform::onMoved() { ui().repaint(); }

// Enabling or disabling a child can change how its siblings are arranged, so the parent needs the
// new layout.
void RectTransform::onReordered() {
  ui().repaint();
  if (RectTransform* parent = parentRect()) ui().requestLayout(*parent);
}

void RectTransform::onResized() {
  object().invalidatePlacement();
  ui().repaint();
  ui().requestLayout(*this);
}

// Returns null for an object without a placement.
RectTransform* rectOf(const Object& object) {
  // RectTransform is the only class that implements Placement.
  return static_cast<RectTransform*>(const_cast<Placement*>(object.placement()));
}

REGISTER_COMPONENT(RectTransform);

}  // namespace talvora
