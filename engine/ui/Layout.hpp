#pragma once

#include "engine/ui/UiComponent.hpp"

namespace talvora {

// A rectangle's minimum and preferred size along an axis, and its share of the remaining space.
struct LayoutSize {
  float min = 0, preferred = 0, flexible = 0;
};

// Overrides the sizes that layouts compute from the object's other components.
class LayoutElement : public UiComponent {
 public:
  // If a width or height is negative, the layout uses the computed value instead.
  Vec2 minSize() const { return minSize_; }
  Vec2 preferredSize() const { return preferredSize_; }
  Vec2 flexibleSize() const { return flexibleSize_; }
  void setMinSize(Vec2 size);
  void setPreferredSize(Vec2 size);
  void setFlexibleSize(Vec2 size);
  void setMinWidth(float width) { setMinSize({width, minSize_.y}); }
  void setMinHeight(float height) { setMinSize({minSize_.x, height}); }
  bool ignoresLayout() const { return ignoresLayout_; }

  static void Describe(TypeInfo<LayoutElement>& type);
  void onEnabled() override;
  void onDisabled() override;

 private:
  Vec2 minSize_{-1}, preferredSize_{-1}, flexibleSize_{-1};
  bool ignoresLayout_ = false;
};

// Base class of components that set the size and position of rectangles. In a tree, all widths are set before the
// heights, which may depend on them.
class Layout : public UiComponent {
 public:
  // Sets sizes and positions along an axis: 0 is x, 1 is y.
  virtual void arrange(int axis) = 0;
  // True if the layout arranges the children, false if it resizes its own rectangle.
  virtual bool arrangesChildren() const { return true; }
  virtual LayoutSize layoutSize(int axis) const = 0;

  void onEnabled() override;
  void onDisabled() override;

  // Runs all layouts that depend on the changed rectangles. Don't use the list afterwards, because its content is
  // replaced.
  static void arrangeAll(std::vector<RectTransform*>& changed);
  // Returns the size that a rectangle's layouts, graphic and LayoutElement request.
  static LayoutSize layoutSizeOf(const RectTransform& rect, int axis);
};

struct Padding {
  float left = 0, bottom = 0, right = 0, top = 0;
};

class LayoutGroup : public Layout {
 public:
  void setPadding(Padding padding);
  // Where children are placed if space remains: (0, 0) is the upper left, (1, 1) the lower right.
  void setAlign(Vec2 align);

  static void Describe(TypeInfo<LayoutGroup>& type);

 protected:
  std::vector<RectTransform*> children() const;
  void place(RectTransform& child, int axis, float start, float size) const;

  float leadingPadding(int axis) const;  // padding before the first child
  float totalPadding(int axis) const;    // padding on both sides together

  Vec4 padding_{0};  // left, bottom, right, top
  Vec2 align_{0};
};

// Arranges children in a row, or in a column from the top.
class LineLayout : public LayoutGroup {
 public:
  explicit LineLayout(int along) : along_(along) {}
  void setSpacing(float spacing);
  float spacing() const { return spacing_; }
  // If true, all children grow to fill the remaining space, not only those with a flexible size.
  void setExpands(bool width, bool height);

  void arrange(int axis) override;
  LayoutSize layoutSize(int axis) const override;
  static void Describe(TypeInfo<LineLayout>& type);

 private:
  LayoutSize childLayoutSize(const RectTransform& child, int axis) const;
  float growthShareOf(const LayoutSize& layoutSize, int axis) const;  // the child's share of the remaining space

  int along_;
  float spacing_ = 0;
  bool controlsWidth_ = true, controlsHeight_ = true;  // if false, children keep their size
  bool expandsWidth_ = false, expandsHeight_ = false;
};

class HorizontalLayout : public LineLayout {
 public:
  HorizontalLayout() : LineLayout(0) {}
  static void Describe(TypeInfo<HorizontalLayout>& type);
};

class VerticalLayout : public LineLayout {
 public:
  VerticalLayout() : LineLayout(1) {}
  static void Describe(TypeInfo<VerticalLayout>& type);
};

// Arranges children in equal cells, row by row from the upper left.
class GridLayout : public LayoutGroup {
 public:
  Vec2 cellSize() const { return cellSize_; }
  void setCellSize(Vec2 size);
  void setSpacing(Vec2 spacing);
  void setRows(int rows);  // maximum number of rows; 0 for no limit

  void arrange(int axis) override;
  LayoutSize layoutSize(int axis) const override;
  static void Describe(TypeInfo<GridLayout>& type);

 private:
  int columnsFor(int count) const;

  Vec2 cellSize_{100, 100}, spacing_{0};
  int columns_ = 0, rows_ = 0;
};

// Resizes its own rectangle to fit the content.
class ContentSizeFitter : public Layout {
 public:
  enum class Fit { None, Min, Preferred };
  void setFit(Fit horizontal, Fit vertical);

  void arrange(int axis) override;
  bool arrangesChildren() const override { return false; }
  LayoutSize layoutSize(int) const override { return {}; }
  static void Describe(TypeInfo<ContentSizeFitter>& type);

 private:
  Fit horizontal_ = Fit::None, vertical_ = Fit::None;
};

}  // namespace talvora
