/*
 * Offers the same shop items to two layouts and shows the one that has a card for each. While
 * shown, a layout refills its cards when the purchase history or the player's level changes.
 */
#include "client/ui/commerce/shop/popups/UIShopEventPopup.hpp"

#include "client/masterdata/tables/ScreenTables.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/scenes/Shorthands.hpp"

namespace talvora {

void UIShopEventPopup::Init(RowPtr<MainUIControlRow> row) {
  UIShopEventPopupItem01->Init(row->ShopIds);
  UIShopEventPopupItem03->Init(row->ShopIds);
}

void UIShopEventPopupItem::OnShown() {
  Listen(History().OnChangeBuyHistory, &UIShopEventPopupItem::ShowOffers);
  Listen(Self().OnChangeLevel, &UIShopEventPopupItem::ShowOffers);
}

void UIShopEventPopupItem::Init(const IdList& shopIds) {
  // Three ids fit only a layout with three cards; a layout with one card hides itself.
  const bool fits = shopIds.size() == Cards.size();
  object().setActive(fits);
  if (!fits) return;
  shopIds_ = shopIds;
  SetSprite(*ImageEvent, TextManager::Instance().LocalisedPath(Banner));
  ShowOffers();
  Terms->ShowIfRequired();
}

void UIShopEventPopupItem::ShowOffers() {
  for (std::size_t i = 0; i < shopIds_.size(); ++i) Cards[i]->Init(shopIds_[i]);
}

}  // namespace talvora
