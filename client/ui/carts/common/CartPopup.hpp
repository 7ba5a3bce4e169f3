#pragma once

#include "client/ui/carts/common/UICartInfomation.hpp"

namespace talvora {

// A popup that shows one cart until the player has seen enough.
class CartPopup : public ScreenBase {
 public:
  void OnClickConfirm() { Close({.anim = UIAnimationType::SlideUp}); }
  void OnClickDim() { OnClickConfirm(); }

 protected:
  Ref<UICartInfomation> CartInfomation;

  DESCRIBE(FIELDS(CartInfomation), OPERATIONS(OnClickConfirm, OnClickDim))
};

}  // namespace talvora
