/*
 * Keeps one row for each ticket and redraws its count on each update.
 */
#include "client/ui/commerce/shop/UIShopTicket.hpp"

#include "client/masterdata/tables/ItemTables.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/ui/commerce/shop/Shorthands.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {

void UIShopTicket::UpdateTickets() {
  for (const std::int32_t id : ItemRows().GetItemsInGroup(ItemGroupKind::Ticket)) {
    Ref<Object>& row = ticketItems_[id];
    // The lookup above adds an empty entry for a new id, so a row is cloned just once.
    if (!row) row = CreateItem(id);
    const auto count = Items().GetItemCount(id);
    // A row at 0 is hidden but kept for later.
    row->setActive(count > 0);
    row->child("Text")->get<Text>()->setText(ToMoneyString(count));
  }
}

Object* UIShopTicket::CreateItem(std::int32_t ticketItemId) {
  Object& row = world().clone(*ObjectItem, &object());
  // The template is hidden, so its clone must be switched on.
  row.setActive(true);
  ShowItemPicture(*row.child("Image")->get<Image>(), ticketItemId);
  return &row;
}

}  // namespace talvora
