#pragma once

#include "client/ui/carts/common/UICartInfomation.hpp"

namespace talvora {

// Base of the popups that only show a cart.
class CartPopup : public ScreenBase {
 public:
  void OnClickConfirm() { Close({.anim = UIAnimationType::SlideUp}); }
  void OnClickDim() { OnClickConfirm(); }

 protected:
  Ref<UICartInfomation> CartInfomation;

  DESCRIBE(FIELDS(CartInfomation), OPERATIONS(OnClickConfirm, OnClickDim))
};

}  // namespace talvora
