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

// The rectangle of a UI object inside that of its parent. Every object below a canvas has one.
//
// The anchors are shares of the parent's rectangle. Where both are equal on an axis, `sizeDelta` is the size there;
// where they are apart, the rectangle stretches with the parent and `sizeDelta` is what it has in addition.
class RectTransform final : public Component, public Placement {
 public:
  Vec2 anchorMin() const { return anchorMin_; }
  Vec2 anchorMax() const { return anchorMax_; }
  void setAnchors(Vec2 min, Vec2 max);
  void setAnchor(Vec2 point) { setAnchors(point, point); }
  Vec2 pivot() const { return pivot_; }
  void setPivot(Vec2 pivot);

  // From the anchors to the pivot, with the depth as z.
  Vec3 anchoredPosition() const { return anchoredPosition_; }
  void setAnchoredPosition(Vec3 position);
  void setAnchoredPosition(Vec2 position) { setAnchoredPosition(Vec3(position, anchoredPosition_.z)); }

  Vec2 sizeDelta() const { return sizeDelta_; }
  void setSizeDelta(Vec2 delta);
  // The real size, after layout only where a layout decides it. Setting it adapts the size delta.
  Vec2 size() const;
  float width() const { return size().x; }
  float height() const { return size().y; }
  void setSize(Vec2 size);
  void setWidth(float width) { setSize({width, size().y}); }
  void setHeight(float height) { setSize({size().x, height}); }

  // Fills the parent, less the given margins.
  void stretch(float left = 0, float bottom = 0, float right = 0, float top = 0);

  // Around the pivot, in the object's own units.
  Rect rect() const;
  // Lower left, upper left, upper right, lower right.
  std::array<Vec3, 4> worldCorners() const;

  // The point of this rectangle's plane under a screen pixel, around the pivot; and the pixel that shows a point.
  Vec2 fromScreen(Vec2 pixel) const;
  Vec2 toScreen(Vec2 localPoint) const;
  bool containsScreenPoint(Vec2 pixel) const { return rect().contains(fromScreen(pixel)); }

  // Layouts that decide over this rectangle or lie below it run now, instead of at the end of the frame.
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

  // What the object's other UI components are, while they are enabled. They enter themselves.
  Graphic* graphic = nullptr;
  CanvasGroup* group = nullptr;
  UiMask* mask = nullptr;
  Canvas* canvas = nullptr;
  LayoutElement* layoutElement = nullptr;
  std::vector<Layout*> layouts;

 private:
  void resized();

  Vec2 anchorMin_{0.5f}, anchorMax_{0.5f}, pivot_{0.5f};
  Vec3 anchoredPosition_{0};
  Vec2 sizeDelta_{100, 100};
  mutable UiSystem* ui_ = nullptr;
};

// The object's rectangle, without a search; none where it has none.
RectTransform* rectOf(const Object& object);

}  // namespace talvora
