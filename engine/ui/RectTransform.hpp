#pragma once

#include <array>

#include "engine/scene/World.hpp"

namespace talvora {

class Canvas;
class CanvasGroup;
class Graphic;
class Layout;
class LayoutElement;
class UiMask;
class UiSystem;

// The rectangle of a UI object, relative to its parent's rectangle. Every object below a canvas has one.
//
// The anchors are two points in the parent's rectangle, from (0, 0) to (1, 1). If they are equal on an axis,
// `sizeDelta` is the size on that axis. Otherwise, the rectangle stretches with the parent, and `sizeDelta` is added to
// the distance between the anchors.
class RectTransform final : public Component, public Placement {
 public:
  Vec2 anchorMin() const { return anchorMin_; }
  Vec2 anchorMax() const { return anchorMax_; }
  void setAnchors(Vec2 min, Vec2 max);
  void setAnchor(Vec2 point) { setAnchors(point, point); }
  Vec2 pivot() const { return pivot_; }
  void setPivot(Vec2 pivot);

  // The position of the pivot relative to the anchors. z is the depth.
  Vec3 anchoredPosition() const { return anchoredPosition_; }
  void setAnchoredPosition(Vec3 position);
  void setAnchoredPosition(Vec2 position) { setAnchoredPosition(Vec3(position, anchoredPosition_.z)); }

  Vec2 sizeDelta() const { return sizeDelta_; }
  void setSizeDelta(Vec2 delta);
  // The actual size. If a layout controls it, it is only up to date after the layout has run.
  Vec2 size() const;
  float width() const { return size().x; }
  float height() const { return size().y; }
  void setSize(Vec2 size);
  void setWidth(float width) { setSize({width, size().y}); }
  void setHeight(float height) { setSize({size().x, height}); }

  // Makes the rectangle fill its parent, except for the margins.
  void stretch(float left = 0, float bottom = 0, float right = 0, float top = 0);

  // The rectangle relative to the pivot, in the object's own units.
  Rect rect() const;
  // Returns the corners in the order lower left, upper left, upper right, lower right.
  std::array<Vec3, 4> worldCorners() const;

  // Convert between screen pixels and points on the rectangle's plane, which are relative to the pivot.
  Vec2 fromScreen(Vec2 pixel) const;
  Vec2 toScreen(Vec2 localPoint) const;
  bool containsScreenPoint(Vec2 pixel) const { return rect().contains(fromScreen(pixel)); }

  // Runs pending layouts immediately instead of at the end of the frame. Call it before reading sizes that layouts set.
  void layoutNow();

  static constexpr bool OnePerObject = true;

  RectTransform* parentRect() const;
  UiSystem& ui() const;

  static void Describe(TypeInfo<RectTransform>& type);
  void onAttached() override;
  void onEnabled() override;
  void onDisabled() override;
  void onDestroyed() override;
  void onFieldSet() override;

  Vec3 localPosition() const override;
  void setLocalPosition(Vec3 position) override;
  Rect area() const override { return rect(); }
  void onMoved() override;
  void onReordered() override;

  // The object's enabled UI components. Each component sets and resets its own pointer.
  Graphic* graphic = nullptr;
  CanvasGroup* group = nullptr;
  UiMask* mask = nullptr;
  Canvas* canvas = nullptr;
  LayoutElement* layoutElement = nullptr;
  std::vector<Layout*> layouts;

 private:
  void onResized();

  Vec2 anchorMin_{0.5f}, anchorMax_{0.5f}, pivot_{0.5f};
  Vec3 anchoredPosition_{0};
  Vec2 sizeDelta_{100, 100};
  mutable UiSystem* ui_ = nullptr;
};

// Returns the object's rectangle, or null. Faster than object.get<RectTransform>().
RectTransform* rectOf(const Object& object);

}  // namespace talvora
