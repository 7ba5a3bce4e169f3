#pragma once

#include "engine/scene/Action.hpp"
#include "engine/ui/PointerEvents.hpp"
#include "engine/ui/RectTransform.hpp"

namespace talvora {

class ScrollRect;

// Turns a scroll view into a pager. Its content needs a GridLayout with one row of cells, each with a LayoutElement.
// The object also needs a CanvasGroup, which blocks touches while the pager snaps to a cell.
class ScrollSnap : public Component, public DragHandler {
 public:
  int startingIndex = 0;
  bool wrapAround = false;  // continues with the first page after the last
  float lerpTimeMilliSeconds = 200;
  float triggerPercent = 5;       // % of a cell's width: a longer drag turns the page
  float triggerAcceleration = 1;  // pixels per millisecond: a faster drag turns the page
  int activeBirdCount = 0;        // if not 0, the number of cells in use: the pager doesn't stop at the next cell
  Signal<> onLerpComplete;
  Signal<int> onRelease;  // with the index of the selected cell

  // Returns to startingIndex and removes all listeners.
  void Reset();
  void SnapToIndex(int newCellIndex);
  void SnapToNext() { SnapToIndex(cellIndex_ + 1); }
  void SnapToPrev() { SnapToIndex(cellIndex_ - 1); }
  void MoveToIndex(int newCellIndex);  // without animation
  int CurrentIndex() const;            // the page's index, even if wrapAround has moved its cell
  int CellIndex() const { return cellIndex_; }
  int LayoutElementCount() const { return static_cast<int>(Cells(true).size()); }
  int CalculateMaxIndex() const;

  // Push and Pop add and remove the last cell, Unshift and Shift the first.
  void PushLayoutElement(Object& element);
  void PopLayoutElement();
  void UnshiftLayoutElement(Object& element);
  void ShiftLayoutElement();

  static constexpr int UpdateOrder = 10;  // after the scroll view
  void onCreated() override { Reset(); }
  void onDrag(PointerEvent& event) override;
  void onEndDrag(PointerEvent& event) override;
  void onLateUpdate() override;

 private:
  std::vector<Object*> Cells(bool includeInactive) const;
  RectTransform& Content() const;
  float CellWidth() const;
  void SetX(float x);
  void SetContentSize(int cells);
  void StartLerp();
  void EndLerp();
  void WrapElementAround();

  Ref<ScrollRect> scroll_;
  int actualIndex_ = 0, cellIndex_ = 0;
  bool isFast_ = false, isLerping_ = false, wraps_ = false;
  double lerpStartedAt_ = 0;
  float releasedX_ = 0;

  DESCRIBE(FIELDS(startingIndex, wrapAround, lerpTimeMilliSeconds, triggerPercent, triggerAcceleration))
};

}  // namespace talvora
