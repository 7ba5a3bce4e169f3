/*
 * Fills a price area with one of three texts: a label, an amount beside its picture, or a message.
 * Init tries the cases in order: store price, sold out, free, then an amount. Each case ends in
 * Show, which switches off the other texts, so nothing from a previous item remains.
 */
#include "client/ui/commerce/shop/cards/UIShopItemCurrency.hpp"

#include "client/masterdata/GoodsTexts.hpp"
#include "client/sdk/platform/store/InAppItems.hpp"
#include "client/ui/commerce/shop/Shorthands.hpp"

namespace talvora {

void UIShopItemCurrency::Init(std::int32_t shopItemId) {
  const auto item = MarketRows().GetShopItem(shopItemId);
  if (!item) return;
  if (item->IsInAppProduct) return Show(*TextCurrency, InAppItems::Instance().GetDisplayPrice(item->ProductId));
  if (!item->IsBuyTypePossible()) return SetMessage(TextOf("SHOP_SOLD_OUT"));
  if (item->CurrencyType == Currency::None && item->ItemId == 0) return SetMessage(TextOf("SHOP_FREE"));
  SetCurrency(*item);
}

void UIShopItemCurrency::SetCurrency(const ShopItem& item) {
  constexpr Colour TooDear{0.67f, 0.16f, 0.16f};
  // Saved once, before the first tint. Later the label may still be red from an earlier item.
  if (!defaultTextCountColor_) defaultTextCountColor_ = TextCount->colour();
  Show(*TextCount, ToMoneyString(item.ItemId != 0 ? item.ItemCount : item.GetPrice()));
  TextCount->setColour(item.IsCanBuy() ? *defaultTextCountColor_ : TooDear);
  if (item.ItemId != 0) return ShowItemPicture(*ImageCurrency, item.ItemId);
  SetSprite(*ImageCurrency, ExpandMethods::GetSpriteName(item.CurrencyType));
}

void UIShopItemCurrency::Show(Text& only, std::string_view text) {
  // The picture sits inside ObjectCurrency, so it disappears with the amount.
  ObjectCurrency->setActive(&only == TextCount.get());
  for (Text* each : {TextCurrency.get(), TextCount.get(), TextMessage.get()}) each->object().setActive(each == &only);
  only.setText(text);
}

}  // namespace talvora
