#pragma once

#include <vector>

#include "engine/scene/Describe.hpp"
#include "engine/ui/UiComponent.hpp"

namespace talvora {

class ScrollRect;

// A list of any length whose rows have different heights, such as chat lines. Must be the content of a vertical scroll
// view. Creates views only for visible rows.
class UnevenList : public UiComponent {
 public:
  using Filler = Action<int, Object&>;

  Ref<RectTransform> Row;  // the template of a row: a child, with pivot and anchors at the content's top

  // Shows one row per height. Keeps the scroll position if the list is already shown.
  void SetRows(const std::vector<float>& heights, Filler fill);
  // Returns the height that a row needs when it is filled by `fill`.
  float Measure(int row, const Filler& fill);

  bool IsAtEnd() const;
  void ScrollToEnd();

  static constexpr int UpdateOrder = 10;  // updates after the scroll view, which moves the content
  void onCreated() override { Row->object().setActive(false); }
  void onLateUpdate() override { ShowVisibleRows(); }

 private:
  static constexpr int Free = -1;
  struct View {
    Ref<RectTransform> rect;
    int row = Free;
  };

  ScrollRect& Scroll() const;
  float LastOffset() const;
  View& FindFreeView();
  void ShowVisibleRows();

  std::vector<float> tops_{0};  // the top of each row, and the end of the last row
  std::vector<View> views_;
  Filler fill_;

  DESCRIBE(FIELDS(Row))
};

}  // namespace talvora
