/*
 * Shows items as small views and reports touches on two of them. A click goes to the callback
 * given to Init, or opens the info popup if there is none. A press sends the item's id and the
 * position to the tooltip callback, and the release sends a reset.
 */
#include "client/ui/training/items/ItemIcons.hpp"

#include "client/masterdata/tables/ItemTables.hpp"
#include "client/ui/kit/CostSlot.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/training/items/ItemSheet.hpp"
#include "client/ui/training/items/UIItemInfoPopup.hpp"

namespace talvora {

void UIItemInfoElement::Init(std::int32_t itemId, Action<std::int32_t> clickCallback) {
  itemId_ = itemId;
  clickCallback_ = std::move(clickCallback);
  const auto item = ItemRows().GetItem(itemId);
  if (!item) return;
  object().name = item->GetResourceName();
  SetSprite(*imageBack, ItemFrameOf(*item) + "_S");
  SetSprite(*itemImage, item->GetResourceName());
  // Only an item whose group passes TestProductId can be dimmed, so others look the same with or
  // without materials.
  Dim->setActive(ItemTables::ItemGroup::TestProductId(item->GetGroupId()) && !ItemSheet::HasMaterialsFor(*item));
}

void UIItemInfoElement::OnClick() {
  if (clickCallback_) return clickCallback_(itemId_);
  UIItemInfoPopup::Open().Init(itemId_);
}

void UIItemElement::Init(std::int32_t itemId, Action<std::int32_t, Vec2> toolTipCallback) {
  itemId_ = itemId;
  toolTipCallback_ = std::move(toolTipCallback);
}

void UIItemElement::onPointerDown(PointerEvent& event) {
  if (event.target) toolTipCallback_(itemId_, event.position);
}

void UIItemElement::onPointerUp(PointerEvent& event) {
  // Id 0 tells the receiver that the press is over.
  if (event.target) toolTipCallback_(0, Vec2(0));
}

void UIManufactureNextItemElement::Init(std::int32_t itemId) {
  if (const auto item = ItemRows().GetItem(itemId)) SetSprite(*ItemImage, item->GetResourceName());
}

}  // namespace talvora
