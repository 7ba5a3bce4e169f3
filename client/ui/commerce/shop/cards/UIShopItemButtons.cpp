/*
 * Runs the shop's buy buttons. Init draws the price; for an item in cool time, the plain button
 * also starts a routine that shows the time left each second and then brings the price back. A
 * click only opens the buy popup, which is given the item's id.
 */
#include "client/ui/commerce/shop/cards/UIShopItemButtons.hpp"

#include "client/foundation/time/TimeSpan.hpp"
#include "client/masterdata/GoodsTexts.hpp"
#include "client/ui/commerce/shop/Shorthands.hpp"
#include "client/ui/commerce/shop/popups/UIShopBuyPopup.hpp"

namespace talvora {

void UIShopItemButtonBuy::Init(std::int32_t itemId) {
  shopItemId_ = itemId;
  // The button may still be counting down for its last item, which would overwrite the new price.
  stopRoutines(*this);
  const auto item = MarketRows().GetShopItem(shopItemId_);
  if (!item) return;
  SetActiveButton(item->IsBuyTypePossible());
  Price->Init(shopItemId_);
  if (item->IsCoolTimeActive()) start(*this, UpdateCoolTime(item));
}

void UIShopItemButtonBuy::SetActiveButton(bool isActive) {
  const float shade = isActive ? 1 : 0.5f;
  ButtonBuy->object().get<Image>()->setColour({shade, shade, shade});
  ButtonBuy->setInteractable(isActive, "the purchase limit is reached for now");
}

Routine UIShopItemButtonBuy::UpdateCoolTime(RowPtr<ShopItem> item) {
  while (!item->IsCoolTimeFinished()) {
    // Drops the part of a second: 3,725,900 ms become 3725 s, shown as 1, 2 and 5. The hours
    // aren't cut at a day, so 90,000 s give 25.
    const TimeSpan left{std::chrono::floor<std::chrono::seconds>(item->GetRemainCoolTimeMilliseconds()).count()};
    Price->SetTime(
        formatText(TextOf("SHOP_OBTAIN_HOURS"), left.TotalSeconds / TimeSpan::Hour, left.Minutes(), left.Seconds()));
    co_await forSeconds(1);
  }
  SetActiveButton(item->IsBuyTypePossible());  // still false if the player has reached the purchase limit
  // Replaces the last time shown with the price.
  Price->Init(item->Id);
}

void UIShopItemButtonBuy::OnClickBuy() { UIShopBuyPopup::Open().Init(shopItemId_); }

void UIShopItemButtonTicket::Init(std::int32_t itemId) {
  shopItemId_ = itemId;
  const auto item = MarketRows().GetShopItem(itemId);
  if (!item) return;
  SetSprite(*ImageCurrency, ExpandMethods::GetSpriteName(item->CurrencyType));
  TextCurrencyCount->setText(ToMoneyString(item->GetPrice()));
  ShowItemPicture(*ImageTicket, item->ItemId);
  TextTicketCount->setText(ToMoneyString(item->ItemCount));
}

void UIShopItemButtonTicket::OnClickBuy() { UIShopBuyPopup::Open().Init(shopItemId_); }

}  // namespace talvora
