#pragma once

#include "client/ui/carts/common/UICartInfoViewer.hpp"
#include "client/ui/carts/common/UICartModelViewer.hpp"

namespace talvora {

// Shows a cart's model and properties on all cart screens. The template is UI/Parts/Carts/Information.
class UICartInfomation : public Component {
 public:
  void SetCart(std::int16_t cartId);  // id of one of the player's carts
  void SetCartWithMasterId(std::int32_t cartMasterId, std::int32_t driverId);
  std::int16_t GetCartId() const { return cartId_; }  // 0 if the player has no such cart
  void PlayParticle() { CartModelViewer->PlayParticle(); }
  void StopParticle() { CartModelViewer->StopParticle(); }

  // Slides `sheet`, the panel that contains this component, out from behind the screen's list, unless it is already
  // out. The cart's particles are paused during the slide.
  void SlideOut(RectTransform& sheet, Vec2 from, Vec2 to, UIAnimationMark mark);

 private:
  Ref<UICartModelViewer> CartModelViewer;
  Ref<UICartInfoViewer> CartInfoViewer;
  std::int16_t cartId_ = 0;

  DESCRIBE(FIELDS(CartModelViewer, CartInfoViewer))
};

}  // namespace talvora
