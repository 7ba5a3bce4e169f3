#pragma once

#include "engine/ui/PointerEvents.hpp"
#include "engine/ui/UiComponent.hpp"
#include "engine/ui/widgets/Scrollbar.hpp"

namespace talvora {

// Lets the player scroll content that is larger than its viewport.
class ScrollRect : public UiComponent, public DragHandler, public ScrollHandler {
 public:
  enum class Movement {
    Unrestricted,
    Elastic,  // can be dragged beyond its ends, and springs back
    Clamped,
  };

  RectTransform* content() const { return content_.get(); }
  void setContent(RectTransform* content);
  RectTransform& viewport() const;  // defaults to the object's own rectangle
  void setViewport(RectTransform* viewport);
  void setScrollbars(Scrollbar* horizontal, Scrollbar* vertical);

  bool horizontal() const { return horizontal_; }
  bool vertical() const { return vertical_; }
  void setAxes(bool horizontal, bool vertical);
  void setHorizontal(bool on) { setAxes(on, vertical_); }
  void setVertical(bool on) { setAxes(horizontal_, on); }
  void setMovement(Movement movement) { movement_ = movement; }

  // (0, 0) shows the lower left end of the content, (1, 1) the upper right end.
  Vec2 normalisedPosition() const;
  void setNormalisedPosition(Vec2 position);
  Vec2 velocity() const { return velocity_; }  // in units per second
  void stopMovement() { velocity_ = Vec2(0); }
  Signal<Vec2> valueChanged;  // called with normalisedPosition()

  void onPrepareDrag(PointerEvent& event) override;
  void onBeginDrag(PointerEvent& event) override;
  void onDrag(PointerEvent& event) override;
  void onEndDrag(PointerEvent& event) override;
  void onScroll(PointerEvent& event) override;

  static void Describe(TypeInfo<ScrollRect>& type);
  void onEnabled() override;
  void onDisabled() override;
  void onLateUpdate() override;

 private:
  bool isScaledTooSmall() const;
  Rect contentArea() const;
  Vec2 correctionAfter(Vec2 move) const;
  void moveTo(Vec2 anchoredPosition);
  void applyInertia(Vec2 anchoredPosition, float delta);
  void updateScrollbars();

  Ref<RectTransform> content_, viewport_;
  Ref<Scrollbar> horizontalBar_, verticalBar_;
  Connection horizontalConnection_, verticalConnection_;
  Movement movement_ = Movement::Elastic;
  float elasticity_ = 0.1f;       // seconds to spring back
  float deceleration_ = 0.135f;   // share of the speed that remains after a second
  float scrollSensitivity_ = 40;  // units per notch of the wheel
  bool horizontal_ = true, vertical_ = true, inertia_ = true;

  bool dragging_ = false;
  Vec2 velocity_{0}, previous_{0}, dragStart_{0}, contentStart_{0};
  Vec2 shown_{-1};
};

}  // namespace talvora
