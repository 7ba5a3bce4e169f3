/*
 * Computes the sizes and positions of UI rectangles. Layout::arrangeAll() takes the changed
 * rectangles, finds the topmost ones that are affected and walks down from each, first for the
 * widths (axis 0) and then for the heights (axis 1). Sizes are measured upwards: a group asks
 * layoutSizeOf() for each child it controls, which in turn asks the layouts on that child.
 * Positions are assigned downwards, when arrange() of a group calls place() for its children.
 */
#include "engine/ui/Layout.hpp"

#include <algorithm>
#include <cmath>

#include "engine/ui/Graphic.hpp"
#include "engine/ui/UiSystem.hpp"

namespace talvora {
namespace {

bool arrangesItsChildren(const RectTransform& rect) {
  return std::any_of(rect.layouts.begin(), rect.layouts.end(),
                     [](const Layout* layout) { return layout->arrangesChildren(); });
}

void arrangeTree(RectTransform& rect, int axis) {
  for (const bool children : {false, true}) {  // resize the rectangle before its children
    // Iterates over a copy, because a layout that is enabled or disabled meanwhile changes
    // rect.layouts.
    for (Layout* layout : std::vector<Layout*>(rect.layouts)) {
      if (layout->arrangesChildren() == children) runGuarded(layout->type().name, [&] { layout->arrange(axis); });
    }
  }
  for (const Object* child : rect.object().children()) {
    RectTransform* below = child->isActive() ? rectOf(*child) : nullptr;
    if (below) arrangeTree(*below, axis);
  }
}

}  // namespace

void Layout::arrangeAll(std::vector<RectTransform*>& changed) {
  // A changed child can alter the size of the group around it, and that group the next one. Each
  // entry is therefore replaced by the highest ancestor that can be reached through parents that
  // arrange their children.
  for (RectTransform*& rect : changed) {
    for (RectTransform* above = rect->parentRect(); above && arrangesItsChildren(*above); above = above->parentRect())
      rect = above;
  }
  // Several children of one group now lead to the same entry. Sorting by address brings these
  // duplicates together for std::unique and allows the binary search below.
  std::sort(changed.begin(), changed.end());
  changed.erase(std::unique(changed.begin(), changed.end()), changed.end());
  for (RectTransform* top : changed) {
    const RectTransform* above = top->parentRect();
    while (above && !std::binary_search(changed.begin(), changed.end(), above)) above = above->parentRect();
    if (above) continue;  // arrangeTree(*above) includes it
    // The whole tree gets its widths before any height is computed, because heights can depend on
    // widths, as with wrapped text or the number of columns in a grid.
    arrangeTree(*top, 0);
    arrangeTree(*top, 1);
  }
}

void Layout::onEnabled() {
  rect().layouts.push_back(this);
  markChanged();
}

void Layout::onDisabled() {
  std::erase(rect().layouts, this);
  markChanged();
}

// Combines the wishes of everything on the rectangle. The largest value of the layouts and the
// graphic counts, but a LayoutElement replaces it, even with a smaller one. Its negative values
// mean "not set".
LayoutSize Layout::layoutSizeOf(const RectTransform& rect, int axis) {
  LayoutSize layoutSize;
  for (const Layout* layout : rect.layouts) {
    const LayoutSize size = layout->layoutSize(axis);
    layoutSize.min = std::max(layoutSize.min, size.min);
    layoutSize.preferred = std::max(layoutSize.preferred, size.preferred);
    layoutSize.flexible = std::max(layoutSize.flexible, size.flexible);
  }
  if (rect.graphic) {
    // The height is measured for the current width, which must be final by now.
    const float width = axis == 0 ? 0 : rect.size().x;
    layoutSize.preferred = std::max(layoutSize.preferred, rect.graphic->preferredSize(width)[axis]);
  }
  if (const LayoutElement* element = rect.layoutElement) {
    if (element->minSize()[axis] >= 0) layoutSize.min = element->minSize()[axis];
    if (element->preferredSize()[axis] >= 0) layoutSize.preferred = element->preferredSize()[axis];
    if (element->flexibleSize()[axis] >= 0) layoutSize.flexible = element->flexibleSize()[axis];
  }
  // Example: the content prefers 80 and the element sets only a minimum of 100, so the preferred
  // size becomes 100.
  layoutSize.preferred = std::max(layoutSize.preferred, layoutSize.min);
  return layoutSize;
}

void LayoutElement::Describe(TypeInfo<LayoutElement>& type) {
  type.field("minSize", &LayoutElement::minSize_)
      .field("preferredSize", &LayoutElement::preferredSize_)
      .field("flexibleSize", &LayoutElement::flexibleSize_)
      .field("ignoresLayout", &LayoutElement::ignoresLayout_);
}

void LayoutElement::onEnabled() {
  rect().layoutElement = this;
  markChanged();
}

void LayoutElement::onDisabled() {
  rect().layoutElement = nullptr;
  markChanged();
}

void LayoutElement::setMinSize(Vec2 size) { set(minSize_, size); }
void LayoutElement::setPreferredSize(Vec2 size) { set(preferredSize_, size); }
void LayoutElement::setFlexibleSize(Vec2 size) { set(flexibleSize_, size); }

void LayoutGroup::Describe(TypeInfo<LayoutGroup>& type) {
  type.field("padding", &LayoutGroup::padding_).field("align", &LayoutGroup::align_);
}

void LayoutGroup::setPadding(Padding padding) {
  // Stored as x = left, y = bottom, z = right, w = top. The two methods below rely on this order.
  padding_ = {padding.left, padding.bottom, padding.right, padding.top};
  markChanged();
}

void LayoutGroup::setAlign(Vec2 align) { set(align_, align); }

// Children are placed from the left and from the top, so the leading side of the vertical axis is
// the top.
float LayoutGroup::leadingPadding(int axis) const { return axis == 0 ? padding_.x : padding_.w; }
float LayoutGroup::totalPadding(int axis) const {
  return axis == 0 ? padding_.x + padding_.z : padding_.y + padding_.w;
}

std::vector<RectTransform*> LayoutGroup::children() const {
  std::vector<RectTransform*> found;
  for (const Object* child : object().children()) {
    RectTransform* rect = child->isActive() && !child->isDestroyed() ? rectOf(*child) : nullptr;
    if (rect && !(rect->layoutElement && rect->layoutElement->ignoresLayout())) found.push_back(rect);
  }
  return found;
}

// Anchors the child to the parent's left or top edge and converts `start`, the distance from that
// edge, to the position of the pivot. With start 10, size 40 and a pivot of 0.5, x becomes 10 + 20
// = 30, and y becomes -10 - 20 = -30 because y points up. The other axis keeps its values, so the
// two passes don't disturb each other.
void LayoutGroup::place(RectTransform& child, int axis, float start, float size) const {
  Vec2 min = child.anchorMin(), max = child.anchorMax(), delta = child.sizeDelta();
  Vec3 position = child.anchoredPosition();
  min[axis] = max[axis] = axis == 0 ? 0.0f : 1.0f;
  delta[axis] = size;
  position[axis] = axis == 0 ? start + size * child.pivot().x : -start - size * (1 - child.pivot().y);
  child.setAnchors(min, max);
  child.setSizeDelta(delta);
  child.setAnchoredPosition(position);
}

void LineLayout::Describe(TypeInfo<LineLayout>& type) {
  type.inherits<LayoutGroup>()
      .field("spacing", &LineLayout::spacing_)
      .field("controlsWidth", &LineLayout::controlsWidth_)
      .field("controlsHeight", &LineLayout::controlsHeight_)
      .field("expandsWidth", &LineLayout::expandsWidth_)
      .field("expandsHeight", &LineLayout::expandsHeight_);
}

void LineLayout::setSpacing(float spacing) { set(spacing_, spacing); }

void LineLayout::setExpands(bool width, bool height) {
  set(expandsWidth_, width);
  set(expandsHeight_, height);
}

LayoutSize LineLayout::childLayoutSize(const RectTransform& child, int axis) const {
  LayoutSize layoutSize;
  // A child whose size isn't controlled counts with its current size, as minimum and as preferred
  // size. It can't shrink, and its flexible size is ignored.
  if (axis == 0 ? controlsWidth_ : controlsHeight_)
    layoutSize = layoutSizeOf(child, axis);
  else
    layoutSize.min = layoutSize.preferred = child.size()[axis];
  return layoutSize;
}

// Expanding gives each child a share of at least 1. A child with a flexible size of 2 keeps its 2.
float LineLayout::growthShareOf(const LayoutSize& layoutSize, int axis) const {
  return std::max(layoutSize.flexible, (axis == 0 ? expandsWidth_ : expandsHeight_) ? 1.0f : 0.0f);
}

// Along the line the sizes of the children add up; across it the largest one counts.
LayoutSize LineLayout::layoutSize(int axis) const {
  LayoutSize total;
  const std::vector<RectTransform*> all = children();
  for (const RectTransform* child : all) {
    const LayoutSize size = childLayoutSize(*child, axis);
    if (axis == along_) {
      total.min += size.min;
      total.preferred += size.preferred;
      total.flexible += size.flexible;
    } else {
      total.min = std::max(total.min, size.min);
      total.preferred = std::max(total.preferred, size.preferred);
      total.flexible = std::max(total.flexible, size.flexible);
    }
  }
  // Three children have two gaps. Without the test for an empty list, size() - 1 would wrap round
  // to a huge number.
  const float around = totalPadding(axis) + (axis == along_ && !all.empty() ? spacing_ * float(all.size() - 1) : 0);
  total.min += around;
  total.preferred += around;
  return total;
}

void LineLayout::arrange(int axis) {
  const std::vector<RectTransform*> all = children();
  const bool controls = axis == 0 ? controlsWidth_ : controlsHeight_;
  const float room = rect().size()[axis] - totalPadding(axis);

  if (axis != along_) {
    for (RectTransform* child : all) {
      const LayoutSize size = childLayoutSize(*child, axis);
      // With a room of 100, a minimum of 20 and a preferred size of 60, the cell is 60, or 100 if
      // the child grows. With a room of 10 it is 20 and sticks out. The inner std::max keeps the
      // upper limit from falling below the lower one, which std::clamp requires.
      const float cell =
          std::clamp(room, size.min, std::max(size.min, growthShareOf(size, axis) > 0 ? room : size.preferred));
      const float extent = controls ? cell : child->size()[axis];
      place(*child, axis, leadingPadding(axis) + (room - extent) * align_[axis], extent);
    }
    return;
  }

  const LayoutSize total = layoutSize(axis);
  float shares = 0;
  for (const RectTransform* child : all) shares += growthShareOf(childLayoutSize(*child, axis), axis);
  const float surplus = rect().size()[axis] - total.preferred;
  // If there isn't enough space, all children shrink from their preferred size towards their minimum.
  const float ease =
      total.preferred > total.min ? (rect().size()[axis] - total.min) / (total.preferred - total.min) : 1;
  // Space left over moves the whole line only if no child grows; otherwise the children use it up.
  float at = leadingPadding(axis) + (surplus > 0 && shares == 0 ? surplus * align_[axis] : 0);
  for (RectTransform* child : all) {
    const LayoutSize size = childLayoutSize(*child, axis);
    // With a size of 200, a total minimum of 100 and a total preferred size of 300, ease is 0.5,
    // and a child between 40 and 120 gets 80. The clamp stops at the minimum, so in a smaller
    // rectangle the children run over the end.
    float cell = lerp(size.min, size.preferred, std::clamp(ease, 0.0f, 1.0f));
    // A surplus of 90 with shares of 1 and 2 adds 30 and 60.
    if (surplus > 0 && shares > 0) cell += surplus * growthShareOf(size, axis) / shares;
    const float extent = controls ? cell : child->size()[axis];
    // A child that isn't controlled keeps its size and is aligned within its cell. The next child
    // starts after the cell, not after the child.
    place(*child, axis, at + (cell - extent) * align_[axis], extent);
    at += cell + spacing_;
  }
}

void HorizontalLayout::Describe(TypeInfo<HorizontalLayout>& type) { type.inherits<LineLayout>(); }
void VerticalLayout::Describe(TypeInfo<VerticalLayout>& type) { type.inherits<LineLayout>(); }

void GridLayout::Describe(TypeInfo<GridLayout>& type) {
  type.inherits<LayoutGroup>()
      .field("cellSize", &GridLayout::cellSize_)
      .field("spacing", &GridLayout::spacing_)
      .field("columns", &GridLayout::columns_)
      .field("rows", &GridLayout::rows_);
}

void GridLayout::setCellSize(Vec2 size) { set(cellSize_, size); }
void GridLayout::setSpacing(Vec2 spacing) { set(spacing_, spacing); }
void GridLayout::setRows(int rows) { set(rows_, rows); }

// A fixed number of columns takes precedence over a fixed number of rows. Seven children in 3 rows
// need (7 + 2) / 3 = 3 columns.
int GridLayout::columnsFor(int count) const {
  if (columns_ > 0) return columns_;
  if (rows_ > 0) return std::max(1, (count + rows_ - 1) / rows_);
  // One spacing is added because the last column has no gap after it. A width of 320 without
  // padding holds (320 + 10) / (100 + 10) = 3 cells of 100 with gaps of 10. The small addition
  // below keeps a rounding error from costing a column.
  const float room = rect().size().x - totalPadding(0) + spacing_.x;
  return std::max(1, int(std::floor(room / (cellSize_.x + spacing_.x) + 0.001f)));
}

LayoutSize GridLayout::layoutSize(int axis) const {
  const int count = int(children().size()), columns = columnsFor(count);
  const auto extent = [&](int cells) {
    return totalPadding(axis) + float(cells) * (cellSize_[axis] + spacing_[axis]) - (cells > 0 ? spacing_[axis] : 0);
  };
  if (axis == 1) {
    // Rounds up, so that an incomplete last row counts too.
    const float height = extent((count + columns - 1) / columns);
    return {height, height};
  }
  // If neither number is fixed, the grid can wrap down to a single column, which is then its
  // minimum width.
  return {extent(columns_ > 0 || rows_ > 0 ? columns : 1), extent(std::min(count, columns))};
}

void GridLayout::arrange(int axis) {
  const std::vector<RectTransform*> all = children();
  const int columns = columnsFor(int(all.size()));
  const float free = rect().size()[axis] - layoutSize(axis).preferred;
  for (int i = 0; i < int(all.size()); ++i) {
    // Fills row by row: with 3 columns, the child with index 4 goes to column 1 of row 1, both
    // counted from 0.
    const int cell = axis == 0 ? i % columns : i / columns;
    place(*all[i], axis, leadingPadding(axis) + free * align_[axis] + float(cell) * (cellSize_[axis] + spacing_[axis]),
          cellSize_[axis]);
  }
}

void ContentSizeFitter::Describe(TypeInfo<ContentSizeFitter>& type) {
  type.field("horizontal", &ContentSizeFitter::horizontal_).field("vertical", &ContentSizeFitter::vertical_);
}

void ContentSizeFitter::setFit(Fit horizontal, Fit vertical) {
  set(horizontal_, horizontal);
  set(vertical_, vertical);
}

void ContentSizeFitter::arrange(int axis) {
  const Fit fit = axis == 0 ? horizontal_ : vertical_;
  if (fit == Fit::None) return;
  // Measures all layouts on this rectangle, so a group on the same object contributes the space
  // its children need.
  const LayoutSize layoutSize = layoutSizeOf(rect(), axis);
  Vec2 size = rect().size();
  size[axis] = fit == Fit::Min ? layoutSize.min : layoutSize.preferred;
  rect().setSize(size);
}

REGISTER_COMPONENT(LayoutElement);
REGISTER_COMPONENT(HorizontalLayout);
REGISTER_COMPONENT(VerticalLayout);
REGISTER_COMPONENT(GridLayout);
REGISTER_COMPONENT(ContentSizeFitter);

}  // namespace talvora
