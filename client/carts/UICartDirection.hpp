#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/RectTransform.hpp"

namespace talvora {

// An arrow at the screen's edge that points at the cart while that is out of view. A tap brings the camera back to it.
class UICartDirection : public Screen<UICartDirection> {
 public:
  static constexpr std::string_view Path = "UI/World/";
  static constexpr Manners Manner{.IsPartOfDisplay = true, .LeavesWith = Place::Map};

  // `seen` is a point of the camera's viewport, with its depth.
  static bool IsInView(Vec3 seen) { return seen.x >= 0 && seen.x <= 1 && seen.y >= 0 && seen.y <= 1; }
  // Where the line from the canvas's middle to a point out of view crosses the arrow's track.
  static Vec2 PlaceOnTrack(Vec3 seen, Vec2 canvas);

  void onLateUpdate() override;

 private:
  void OnClickArrow();

  Ref<RectTransform> CartDirectionRectTransform;
  Ref<Object> CartDirectionBackImage;  // points up, and holds the icon
  Ref<Object> CartIconImage;

  DESCRIBE(FIELDS(CartDirectionRectTransform, CartDirectionBackImage, CartIconImage), OPERATIONS(OnClickArrow))
};

}  // namespace talvora
