#pragma once

#include "client/ui/commerce/shop/cards/UIShopItemElement.hpp"
#include "client/ui/commerce/shop/popups/ShopPopupParts.hpp"
#include "client/ui/framework/core/FeatureScreens.hpp"

namespace talvora {

// A banner over a fixed number of offers.
class UIShopEventPopupItem : public ScreenPart {
 public:
  // Hidden unless it has a card for each, and no more.
  void Init(const IdList& shopIds);

 private:
  void OnShown() override;
  void ShowOffers();

  std::string Banner;  // the sprite's name without its language
  Ref<Image> ImageEvent;
  std::vector<Ref<UIShopItemElement>> Cards;
  Ref<ShopTerms> Terms;
  IdList shopIds_;

  DESCRIBE(FIELDS(Banner, ImageEvent, Cards, Terms))
};

// The one or three offers behind a button of the main display.
class UIShopEventPopup : public Screen<UIShopEventPopup, Layer::Popup>, public IShopEventPopup {
 public:
  void Init(Record<MainUIControlRow> row) override;

 private:
  void OnClickClose() { Close(); }
  void OnClickDim() { Close(); }

  Ref<UIShopEventPopupItem> UIShopEventPopupItem01, UIShopEventPopupItem03;

  DESCRIBE(FIELDS(UIShopEventPopupItem01, UIShopEventPopupItem03), OPERATIONS(OnClickClose, OnClickDim))
};

}  // namespace talvora
