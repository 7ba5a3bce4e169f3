#pragma once

#include "engine/ui/UiComponent.hpp"

namespace talvora {

// Along one axis: what a rectangle needs, what it would like, and its share of the room that is left over.
struct LayoutSize {
  float min = 0, preferred = 0, flexible = 0;
};

// Overrules what a layout learns from the object's other components.
class LayoutElement : public UiComponent {
 public:
  // Negative values overrule nothing.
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

// Decides over rectangles. The widths of a whole tree are settled before its heights, which may depend on them.
class Layout : public UiComponent {
 public:
  // Places what it decides over, along one axis (0 is x).
  virtual void arrange(int axis) = 0;
  // Whether it decides over children, and not over its own rectangle.
  virtual bool arrangesChildren() const { return true; }
  virtual LayoutSize wishes(int axis) const = 0;

  void onEnabled() override;
  void onDisabled() override;

  // Runs all layouts around and below the rectangles that have changed. The list is used up.
  static void settle(std::vector<RectTransform*>& changed);
  // What a rectangle would like, by its layouts, graphic and layout element.
  static LayoutSize wishesOf(const RectTransform& rect, int axis);
};

struct Padding {
  float left = 0, bottom = 0, right = 0, top = 0;
};

class LayoutGroup : public Layout {
 public:
  void setPadding(Padding padding);
  // Where children lie in room that they don't fill: shares of it, from the left and from the top.
  void setAlign(Vec2 align);

  static void Describe(TypeInfo<LayoutGroup>& type);

 protected:
  std::vector<RectTransform*> children() const;
  void place(RectTransform& child, int axis, float start, float size) const;

  float paddingAt(int axis) const;  // before the first child
  float paddingOf(int axis) const;  // on both sides

  Vec4 padding_{0};  // left, bottom, right, top
  Vec2 align_{0};
};

// A row of children, or a column from the top.
class LineLayout : public LayoutGroup {
 public:
  explicit LineLayout(int along) : along_(along) {}
  void setSpacing(float spacing);
  float spacing() const { return spacing_; }
  // Whether all children share the room that is left over, and not only those that ask for it.
  void setExpands(bool width, bool height);

  void arrange(int axis) override;
  LayoutSize wishes(int axis) const override;
  static void Describe(TypeInfo<LineLayout>& type);

 private:
  LayoutSize wishesOfChild(const RectTransform& child, int axis) const;
  float shareOf(const LayoutSize& wishes, int axis) const;  // of the room that is left over

  int along_;
  float spacing_ = 0;
  bool controlsWidth_ = true, controlsHeight_ = true;  // else children keep the size that they have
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

// Equal cells, row by row from the top left.
class GridLayout : public LayoutGroup {
 public:
  Vec2 cellSize() const { return cellSize_; }
  void setCellSize(Vec2 size);
  void setSpacing(Vec2 spacing);
  void setRows(int rows);  // as many columns as that takes; 0: no limit

  void arrange(int axis) override;
  LayoutSize wishes(int axis) const override;
  static void Describe(TypeInfo<GridLayout>& type);

 private:
  int columnsFor(int count) const;

  Vec2 cellSize_{100, 100}, spacing_{0};
  int columns_ = 0, rows_ = 0;
};

// Gives its own rectangle the size that its content would like.
class ContentSizeFitter : public Layout {
 public:
  enum class Fit { None, Min, Preferred };
  void setFit(Fit horizontal, Fit vertical);

  void arrange(int axis) override;
  bool arrangesChildren() const override { return false; }
  LayoutSize wishes(int) const override { return {}; }
  static void Describe(TypeInfo<ContentSizeFitter>& type);

 private:
  Fit horizontal_ = Fit::None, vertical_ = Fit::None;
};

}  // namespace talvora
