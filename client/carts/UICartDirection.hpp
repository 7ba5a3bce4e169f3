#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/RectTransform.hpp"

namespace talvora {

// An arrow at the screen's edge that points at the cart while the cart is out of view. A tap moves the camera back to
// the cart.
class UICartDirection : public Screen<UICartDirection> {
 public:
  static constexpr std::string_view Path = "UI/World/";
  static constexpr ScreenPolicy Policy{.IsPartOfDisplay = true, .HidesOnLeaving = GameArea::Map};

  // `seen` is the cart's position in viewport coordinates, with the depth in z.
  static bool IsInView(Vec3 seen) { return seen.x >= 0 && seen.x <= 1 && seen.y >= 0 && seen.y <= 1; }
  // Returns the arrow's position on the canvas. Call it only if the cart is out of view.
  static Vec2 GetTrackPosition(Vec3 seen, Vec2 canvas);

  void onLateUpdate() override;

 private:
  void OnClickArrow();

  Ref<RectTransform> CartDirectionRectTransform;
  Ref<Object> CartDirectionBackImage;  // the arrow, which points up unless rotated; contains CartIconImage
  Ref<Object> CartIconImage;

  DESCRIBE(FIELDS(CartDirectionRectTransform, CartDirectionBackImage, CartIconImage), OPERATIONS(OnClickArrow))
};

}  // namespace talvora
