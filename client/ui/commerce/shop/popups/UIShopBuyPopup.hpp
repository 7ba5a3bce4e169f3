/*
 * Confirms and carries out the purchase of one shop item. Init must come first, because OnClickBuy
 * buys the row that Init stored in item_. The cancel and dim handlers only close the popup, while
 * OnClickBuy closes it once the purchase has ended.
 */
#pragma once

#include "client/actions/trade/Shop.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/ui/commerce/shop/cards/UIShopItemCurrency.hpp"
#include "client/ui/commerce/shop/popups/ShopPopupParts.hpp"

namespace talvora {

// Asks the player to confirm a purchase, and then shows what was bought.
class UIShopBuyPopup : public Screen<UIShopBuyPopup, Layer::Popup> {
 public:
  void Init(std::int32_t itemId);

 private:
  Routine OnClickBuy();
  void OnClickCancel() { Close(); }
  void OnClickDim() { Close(); }
  Routine PlayEffect(std::string path);

  Ref<Text> TextItem;
  Ref<Image> ImageItem;
  Ref<UIShopItemCurrency> Price;
  Ref<ShopTerms> Terms;
  RowPtr<MarketTables::ShopItem> item_;

  DESCRIBE(FIELDS(TextItem, ImageItem, Price, Terms), OPERATIONS(OnClickBuy, OnClickCancel, OnClickDim))
};

}  // namespace talvora
