#pragma once

#include "client/ui/carts/common/CartPopup.hpp"

namespace talvora {

// Shows the details of a cart in the catalog.
class UICartCatalogCartInfo : public Screen<UICartCatalogCartInfo, Layer::Popup, CartPopup> {
 public:
  void Init(std::int32_t cartMasterId) {
    CartInfomation->SetCartWithMasterId(cartMasterId, 0);
    CartInfomation->StopParticle();
  }
  void OnCompleteActivateUI(const UIAnimationMark&) { CartInfomation->PlayParticle(); }

  DESCRIBE(INHERITS(CartPopup))
};

}  // namespace talvora
