#pragma once

#include "client/ui/carts/common/CartPopup.hpp"

namespace talvora {

// Shows a cart that the player has just received.
class UICartReceived : public Screen<UICartReceived, Layer::Popup, CartPopup> {
 public:
  void Init(std::int16_t cartId) { CartInfomation->SetCart(cartId); }

  DESCRIBE(INHERITS(CartPopup))
};

}  // namespace talvora
