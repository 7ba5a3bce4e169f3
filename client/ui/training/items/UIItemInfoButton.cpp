/*
 * Links a cost slot to the details popup: ShowItemCost fills the slot and gives its button the
 * same id, which a tap opens.
 */
#include "client/ui/training/items/UIItemInfoButton.hpp"

#include "client/masterdata/tables/ItemTables.hpp"
#include "client/ui/training/items/UIItemInfoPopup.hpp"

namespace talvora {

void UIItemInfoButton::OnClick() {
  if (ItemRows().GetItem(itemId_)) UIItemInfoPopup::Open().Init(itemId_);
}

void ShowItemCost(CostSlot& slot, std::int32_t itemId, std::int64_t needed) {
  slot.ShowItem(itemId, needed);
  slot.object().get<UIItemInfoButton>()->Init(itemId);
}

}  // namespace talvora
