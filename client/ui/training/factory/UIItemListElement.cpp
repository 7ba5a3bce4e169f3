/*
 * Fills one product cell of a factory with its picture, lock, quest mark and tooltip. Init stores
 * the id and the lock state, which the factory screen reads when a drag starts. Nothing here
 * follows later changes, so Init has to run again when levels or materials change.
 */
#include "client/ui/training/factory/UIItemListElement.hpp"

#include "client/events/EventActionTarget.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/training/common/Shorthands.hpp"
#include "client/ui/training/factory/FactoryProducts.hpp"

namespace talvora {

void UIItemListElement::Init(std::int32_t itemId, const BuildingState::Building& factory) {
  const auto item = ItemRows().GetItem(itemId);
  id_ = itemId;
  isLock_ = FactoryProducts::IsLocked(*item, factory);
  object().name = item->GetResourceName();
  object().get<EventActionTarget>()->Name = formatText("Factory_Item_{0}", itemId);
  SetSprite(*itemImage, item->GetResourceName());
  lockImage->setActive(isLock_);

  // The lock is tested first, so a locked product gets 0.2 even if its materials are there.
  const float opacity = isLock_ ? 0.2f : FactoryProducts::HasMaterials(itemId) ? 1 : 0.5f;
  itemImage->setOpacity(opacity);
  QuestMarkImage->setOpacity(opacity);
  // The mark shows while quests request more than the player has: with 3 requested, 2 in stock
  // show it and 3 hide it.
  QuestMarkImage->object().setActive(Items().GetItemCount(itemId) < Quests().GetRequestQuestItemCount(itemId));

  // Show the tooltip below the row of products, so that it doesn't cover the others.
  controller->InitAsItem(itemId, factory.UniqueId,
                         {.Pivot = UIToolTip::PositionPivot::Bottom, .Space = 90, .MinWidth = 300}, 0.1f);
  controller->SetCallback({this, [this] { AnimateScale(itemImage->object(), 1.2f, 0.2f); }},
                          {this, [this] { AnimateScale(itemImage->object(), 1, 0.2f); }});
}

}  // namespace talvora
