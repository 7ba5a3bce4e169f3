#pragma once

#include <algorithm>
#include <vector>

#include "engine/ui/RectTransform.hpp"
#include "engine/ui/UiComponent.hpp"

namespace talvora {

class ScrollRect;

// The base class of InfiniteScroll and InfiniteScrollEx. Belongs on the content object of a scroll view. Has only as
// many views as fit into the scroll view, plus one: a view that leaves at one end is reused at the other.
class RecyclingScroll : public UiComponent {
 public:
  enum class Direction { Vertical, Horizontal };

  // The template of a row: a child of the content, with its pivot and anchors at the content's top, or at its left side
  // in a horizontal list.
  Ref<RectTransform> m_ItemBase;
  Direction direction = Direction::Vertical;

  int VisibleItemCount() const { return std::max(static_cast<int>(views_.size()) - 1, 0); }
  int CurrentItemNo() const { return first_; }  // the first view's row; below 0 while pulled past the start
  float ItemScale() const;                      // a row's size along the scroll axis

  void Clear();  // destroys the views
  void ScrollToEnd();
  // Scrolls until the whole row is visible, in 0.2 s per row. If the list is already scrolling, scrolls to the new row
  // instead, and then calls both callbacks.
  void ScrollToElementVisiblePosition(int index, Action<> onComplete = {});
  // Returns the world position of the row's centre, limited to the visible part of the list.
  Vec3 GetItemPosition(int index) const;

  // Updates the list after the scroll view has moved.
  static constexpr int UpdateOrder = 10;
  void onLateUpdate() override;
  static void Describe(TypeInfo<RecyclingScroll>& type);

 protected:
  enum class MoveType { MoveElement, RemoveElement, AddElement };
  // An animated change of the list, such as adding a row. The other rows slide to their new positions. ScaleCurrent
  // returns their current offset, as a number of rows.
  struct ElementMoveInfo {
    static constexpr float Duration = 0.5f;  // seconds
    MoveType Type;
    int Index, TargetIndex;
    float ScaleStart, ScaleRange;
    Action<> OnComplete;
    float Elapsed = 0;
    float ScaleCurrent() const;
  };

  // Recreates the views and ends all animations. Returns false if there is no scroll view, or if the row template has
  // no size.
  bool Build();
  bool IsInit() const { return !views_.empty(); }
  void SetContentLength(std::size_t rows);
  void Refresh();  // fills and positions all views
  void Refresh(int row, RectTransform& view);
  void Start(ElementMoveInfo move) { moves_.push_back(std::move(move)); }

  virtual void UpdateItem(int row, Object& view) = 0;
  // Return whether an animated change hides the row, and by how many rows it shifts the row.
  virtual bool IsHiddenBy(const ElementMoveInfo& move, int row) const = 0;
  virtual float Displacement(const ElementMoveInfo& move, int row) const = 0;

  std::vector<ElementMoveInfo> moves_;
  Vec3 pitchScale_{1};  // distance between rows, as a multiple of the template's size

 private:
  int Axis() const { return direction == Direction::Horizontal ? 0 : 1; }
  // The content's position along the scroll axis, positive to the right or downwards. Decreases as the player scrolls
  // towards the end of the list.
  float AnchoredPosition() const;
  Vec2 AlongAxis(float offset) const;
  bool AddMissingViews();  // true if any were missing
  void Recycle();
  void PositionMovingViews();
  void AdvanceMoves();
  void Finish(const std::vector<ElementMoveInfo>& moves) const;
  void CompleteScroll();

  Ref<ScrollRect> scroll_;
  std::vector<Ref<RectTransform>> views_;
  std::vector<Action<>> onScrollEnded_;
  int first_ = 0;
  int builds_ = 0;  // counts calls of Build, each of which cancels running scrolls
};

}  // namespace talvora
