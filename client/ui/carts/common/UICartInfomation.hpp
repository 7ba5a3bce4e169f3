#pragma once

#include "client/ui/carts/common/UICartInfoViewer.hpp"
#include "client/ui/carts/common/UICartModelViewer.hpp"

namespace talvora {

// How every screen presents one cart. The template is UI/Parts/Carts/Information.
class UICartInfomation : public Component {
 public:
  void SetCart(std::int16_t cartId);  // one of the player's
  void SetCartWithMasterId(std::int32_t cartMasterId, std::int32_t driverId);
  std::int16_t GetCartId() const { return cartId_; }  // 0 where the last SetCart found none
  void PlayParticle() { CartModelViewer->PlayParticle(); }
  void StopParticle() { CartModelViewer->StopParticle(); }

  // Brings out the sheet that it lies on from behind a screen's list, unless that is out already. The particles rest
  // meanwhile.
  void SlideOut(RectTransform& sheet, Vec2 from, Vec2 to, UIAnimationMark mark);

 private:
  Ref<UICartModelViewer> CartModelViewer;
  Ref<UICartInfoViewer> CartInfoViewer;
  std::int16_t cartId_ = 0;

  DESCRIBE(FIELDS(CartModelViewer, CartInfoViewer))
};

}  // namespace talvora
