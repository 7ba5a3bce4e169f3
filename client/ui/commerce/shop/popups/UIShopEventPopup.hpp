#pragma once

#include "client/ui/commerce/shop/cards/UIShopItemElement.hpp"
#include "client/ui/commerce/shop/popups/ShopPopupParts.hpp"
#include "client/ui/framework/core/FeatureScreens.hpp"

namespace talvora {

// A banner above a fixed number of offers.
class UIShopEventPopupItem : public ScreenPart {
 public:
  // Shows the offers with these ids. If their number doesn't match the number of cards, hides this object.
  void Init(const IdList& shopIds);

 private:
  void OnShown() override;
  void ShowOffers();

  std::string Banner;  // sprite name without the language suffix
  Ref<Image> ImageEvent;
  std::vector<Ref<UIShopItemElement>> Cards;
  Ref<ShopTerms> Terms;
  IdList shopIds_;

  DESCRIBE(FIELDS(Banner, ImageEvent, Cards, Terms))
};

// Shows one or three offers. Opened by the event buttons of the main display.
class UIShopEventPopup : public Screen<UIShopEventPopup, Layer::Popup>, public IShopEventPopup {
 public:
  void Init(RowPtr<MainUIControlRow> row) override;

 private:
  void OnClickClose() { Close(); }
  void OnClickDim() { Close(); }

  Ref<UIShopEventPopupItem> UIShopEventPopupItem01, UIShopEventPopupItem03;

  DESCRIBE(FIELDS(UIShopEventPopupItem01, UIShopEventPopupItem03), OPERATIONS(OnClickClose, OnClickDim))
};

}  // namespace talvora
