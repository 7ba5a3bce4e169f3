/*
 * Fills two confirmation popups that share one Init, which stores the callbacks and then lets the
 * popup's own ShowTerms show the cost.
 */
#include "client/ui/commerce/market/entry/UIMarketCreatePopup.hpp"

#include "client/masterdata/tables/ItemTables.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/ui/commerce/market/Shorthands.hpp"

namespace talvora {

void MarketCreateQuestion::Init(Action<> callbackClickCancel, Action<> callbackClickConfirm) {
  // Joins both callbacks into one yes-or-no answer. The lambda holds copies, because the player
  // answers after Init has returned.
  answer_.SetCallback(
      {NoOwner, [=](bool isConfirmed) { (isConfirmed ? callbackClickConfirm : callbackClickCancel)(); }});
  ShowTerms();
}

void UIMarketCreatePopup::ShowTerms() {
  CreatePossibleCountNumText->setText(formatText(
      "<color=#FFFF00>{0}</color> / {1}", Markets().GetTodayNormalOpenCount(), Markets().GetTodayNormalOpenMaxCount()));
}

void UIMarketCreateWithItemPopup::ShowTerms() {
  const std::int32_t id = Markets().GetMarketOpenRequiredItemId();
  // Without a row for the ticket the picture stays as it is, but the count is still shown.
  if (const auto ticket = ItemRows().GetItem(id)) SetSprite(*ItemImage, ticket->GetResourceName());
  RemainItemCountNumText->setText(formatText(TextOf("MARKET_TICKETS_HELD"), Items().GetItemCount(id)));
}

}  // namespace talvora
