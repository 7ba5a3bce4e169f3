#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/RectTransform.hpp"

namespace talvora {

// Points from the edge of the screen at the piggy to be caught in a friend's village; a tap moves the camera there.
class UIPiggyDirection : public Screen<UIPiggyDirection> {
 public:
  static constexpr Manners Manner{.IsPartOfDisplay = true};

  void Init(Object& piggyCatch);

  // Where the arrow stands for a target beyond the canvas, both measured from its lower left corner: on the line from
  // the middle, but clear of the display's corners. `barWidth` is that of the bar at the lower left.
  static Vec2 PlaceFor(Vec2 target, Vec2 canvas, float barWidth);

  void onUpdate() override;

 private:
  void OnClick();

  Ref<RectTransform> Arrow;
  Ref<Object> Face;  // within the arrow; it stays upright
  Ref<Object> piggy_;

  DESCRIBE(FIELDS(Arrow, Face), OPERATIONS(OnClick))
};

}  // namespace talvora
