/*
 * Shows the price of opening the market, and sends the player's yes or no to the callback given to
 * Init.
 */
#include "client/ui/commerce/market/entry/UIMarketEnterPopup.hpp"

#include "client/masterdata/tables/ItemTables.hpp"
#include "client/ui/commerce/market/Shorthands.hpp"

namespace talvora {

void UIMarketEnterPopup::Init(Action<bool> callback) {
  answer_.SetCallback(std::move(callback));
  // A null ticket selects the free part, so exactly one of the two parts is visible.
  const auto ticket = ItemRows().GetItem(Markets().GetBestTicketId());
  TicketPart->setActive(ticket != nullptr);
  FreePart->setActive(!ticket);
  if (ticket) {
    TicketDescriptionText->Refresh({ticket->GetName()});
    TicketTotalCountNumText->Refresh({Markets().GetMarketOpenRequiredItemTotalCount()});
  } else {
    FreeEnterCountNumText->setText(formatText("<color=#E59313>{0}</color> / {1}", Markets().GetTodayNormalOpenCount(),
                                              Markets().GetTodayNormalOpenMaxCount()));
  }
}

void UIMarketEnterPopup::OnClickConfirm(bool confirm) {
  // The popup closes only if Set returns true for this answer.
  if (answer_.Set(confirm)) Close(UIHide());
}

}  // namespace talvora
