#pragma once

#include <vector>

#include "engine/scene/Describe.hpp"
#include "engine/ui/UiComponent.hpp"

namespace talvora {

class ScrollRect;

// A list of any length whose rows differ in height, such as chat lines. It lies on the content of an upright scroll
// view, and has views only for the rows that can be seen.
class UnevenList : public UiComponent {
 public:
  using Filler = Action<int, Object&>;

  Ref<RectTransform> Row;  // the pattern of each: a child, with its pivot and anchors at the content's top

  // A row for each of the heights. Keeps the place of a list that is shown already.
  void SetRows(const std::vector<float>& heights, Filler fill);
  // What the layouts in a row make of its height when it is filled so.
  float Measure(int row, const Filler& fill);

  bool IsAtEnd() const;
  void ScrollToEnd();

  static constexpr int UpdateOrder = 10;  // after the scroll view has moved
  void onCreated() override { Row->object().setActive(false); }
  void onLateUpdate() override { ShowWindow(); }

 private:
  static constexpr int Free = -1;
  struct View {
    Ref<RectTransform> rect;
    int row = Free;
  };

  ScrollRect& Scroll() const;
  float LastOffset() const;
  View& FreeView();
  void ShowWindow();

  std::vector<float> tops_{0};  // of each row, and then the end of the last
  std::vector<View> views_;
  Filler fill_;

  DESCRIBE(FIELDS(Row))
};

}  // namespace talvora
