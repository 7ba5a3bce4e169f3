#pragma once

#include "client/ui/commerce/shop/popups/ShopPopupParts.hpp"

namespace talvora {

// Shows the bonus that comes with a shop item.
class UIShopBonusPopup : public Screen<UIShopBonusPopup, Layer::Popup> {
 public:
  void Init(std::int32_t itemId);

 private:
  void OnClickConfirm() { Close(); }
  void OnClickDim() { Close(); }

  Ref<ShopRewardList> List;
  Ref<ShopTerms> Terms;

  DESCRIBE(FIELDS(List, Terms), OPERATIONS(OnClickConfirm, OnClickDim))
};

}  // namespace talvora
