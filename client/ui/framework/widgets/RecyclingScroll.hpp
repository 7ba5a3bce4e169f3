#pragma once

#include <algorithm>
#include <vector>

#include "engine/ui/RectTransform.hpp"
#include "engine/ui/UiComponent.hpp"

namespace talvora {

class ScrollRect;

// What both recycling lists share. The list lies on the content of a scroll view. However many rows there are, it has
// only as many views as can be seen, and one more: a view that leaves at one end comes back at the other.
class RecyclingScroll : public UiComponent {
 public:
  enum class Direction { Vertical, Horizontal };

  // A child of the content, with its pivot and anchors at the content's leading edge. Its size is that of a row.
  Ref<RectTransform> m_ItemBase;
  Direction direction = Direction::Vertical;

  int VisibleItemCount() const { return std::max(static_cast<int>(views_.size()) - 1, 0); }
  int CurrentItemNo() const { return first_; }  // of the first view; below 0 while the content is pulled past its start
  float ItemScale() const;                      // a row's size along the axis

  void Clear();  // destroys the views
  void ScrollToEnd();
  // Scrolls just so far that the whole row can be seen, 0.2 s a row. A scroll that is under way gives way to this one,
  // and completes with it.
  void ScrollToElementVisiblePosition(int index, Action<> onComplete = {});
  // Where the row's middle is in the world, or the nearest place for a row in the window.
  Vec3 GetItemPosition(int index) const;

  // After the scroll view has moved.
  static constexpr int UpdateOrder = 10;
  void onLateUpdate() override;
  static void Describe(TypeInfo<RecyclingScroll>& type);

 protected:
  enum class MoveType { MoveElement, RemoveElement, AddElement };
  // A row on its way. Displacements are in rows.
  struct ElementMoveInfo {
    static constexpr float Duration = 0.5f;  // seconds
    MoveType Type;
    int Index, TargetIndex;
    float ScaleStart, ScaleRange;
    Action<> OnComplete;
    float Elapsed = 0;
    float ScaleCurrent() const;
  };

  // Ends what still moves. False where there is no scroll view, or the template has no size.
  bool Build();
  bool IsInit() const { return !views_.empty(); }
  void SetContentLength(std::size_t rows);
  void Refresh();  // every view, at its place
  void Refresh(int row, RectTransform& view);
  void Start(ElementMoveInfo move) { moves_.push_back(std::move(move)); }

  virtual void UpdateItem(int row, Object& view) = 0;
  // What a change does to a row: it is hidden, or some rows further on.
  virtual bool Hides(const ElementMoveInfo& move, int row) const = 0;
  virtual float Displacement(const ElementMoveInfo& move, int row) const = 0;

  std::vector<ElementMoveInfo> moves_;
  Vec3 pitchScale_{1};  // rows lie this many of the template's sizes apart, however that is drawn

 private:
  int Axis() const { return direction == Direction::Horizontal ? 0 : 1; }
  // Along the axis, in the direction of the rows.
  float AnchoredPosition() const;
  Vec2 At(float offset) const;
  bool AddMissingViews();  // as many as the scroll view can show, and one more
  void Recycle();
  void PlaceMoving();
  void Advance();
  void Finish(const std::vector<ElementMoveInfo>& moves) const;
  void Arrive();

  Ref<ScrollRect> scroll_;
  std::vector<Ref<RectTransform>> views_;
  std::vector<Action<>> onArrival_;
  int first_ = 0;
  int builds_ = 0;  // a scroll to a row of an earlier one moves nothing any more
};

}  // namespace talvora
