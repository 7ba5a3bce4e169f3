#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/RectTransform.hpp"

namespace talvora {

// An arrow at the edge of the screen that points at the piggy to catch in a friend's village. Tapping it moves the
// camera to the piggy.
class UIPiggyDirection : public Screen<UIPiggyDirection> {
 public:
  static constexpr ScreenPolicy Policy{.IsPartOfDisplay = true};

  void Init(Object& piggyCatch);

  // Returns the position of an arrow that points at a target outside the canvas. The arrow lies at the canvas's edge,
  // but not over the main display's corners. Positions are measured from the lower left corner. `barWidth` is the width
  // of the menu in that corner.
  static Vec2 PositionFor(Vec2 target, Vec2 canvas, float barWidth);

  void onUpdate() override;

 private:
  void OnClick();

  Ref<RectTransform> Arrow;
  Ref<Object> Face;  // child of Arrow that remains upright
  Ref<Object> piggy_;

  DESCRIBE(FIELDS(Arrow, Face), OPERATIONS(OnClick))
};

}  // namespace talvora
