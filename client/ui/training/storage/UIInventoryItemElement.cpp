/*
 * Shows one stored item with its picture, count, tooltip and optional info button, all from the
 * item's id.
 */
#include "client/ui/training/storage/UIInventoryItemElement.hpp"

#include "client/masterdata/tables/ItemTables.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/training/common/Shorthands.hpp"
#include "client/ui/training/items/UIItemInfoButton.hpp"

namespace talvora {

void UIInventoryItemElement::Init(std::int32_t itemId) {
  id_ = itemId;
  // An id without a master row keeps the cell's previous name and picture, but the count and
  // tooltip still follow the new id.
  if (const auto item = ItemRows().GetItem(itemId)) {
    object().name = item->GetResourceName();
    SetSprite(*ItemImage, item->GetResourceName());
  }
  UpdateItemCount();
  controller->InitAsItem(itemId, 0, BesideFinger, 0);
  if (auto* info = object().get<UIItemInfoButton>()) info->Init(itemId);
}

void UIInventoryItemElement::UpdateItemCount() { ItemCountText->setText(std::to_string(Items().GetItemCount(id_))); }

}  // namespace talvora
