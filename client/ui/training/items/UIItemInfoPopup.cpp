/*
 * Shows a main item with its uses, and a second sheet for items opened from there. The first Init
 * fills the main part, and later ones go through SetItem, which adds to the trail. ShowLastItem
 * derives the visible part from the trail: the recipe area if it is empty, otherwise the second
 * sheet with the newest item. Hiding the popup clears the main id, so that the next Init starts
 * afresh.
 */
#include "client/ui/training/items/UIItemInfoPopup.hpp"

#include <utility>

#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"
#include "client/ui/training/items/ItemIcons.hpp"

namespace talvora {

void UIItemInfoPopup::Init(std::int32_t itemId) {
  // A nonzero id means that the popup is in use, for example when a cost slot inside it was
  // tapped.
  if (itemId_ != 0) return SetItem(itemId);
  const auto item = ItemRows().GetItem(itemId);
  if (!item) return Close();
  itemId_ = itemId;
  trail_.clear();
  ShowLastItem();
  MainSheet->Show(*item);
  ShowUses(*item);
}

void UIItemInfoPopup::OnHidden() {
  itemId_ = 0;
  DestroyAllLayoutElement();
}

void UIItemInfoPopup::ShowUses(const ItemRow& item) {
  manufactureDiscription->setText(
      TextOf(item.GetNextManufactureItemIdCount() > 0 ? "MANUFACTURE_POSSIBLE_ITEM" : "NO_MANUFACTURE"));
  for (const std::int32_t id : item.GetNextManufactureItemIdList()) {
    // Grades count from 1 and lists from 0, so grade 2 goes to the second list. Products whose
    // grade has no list are left out.
    const int list = static_cast<int>(ItemRows().GetItem(id)->GetGrade()) - 1;
    if (list >= 0 && list < std::ssize(GradeLists)) InstantiateItemImageButton(id, *GradeLists[list]);
  }
  // Has to follow the loop above, because a list is shown only if it received entries.
  for (const Ref<Object>& list : GradeLists) list->setActive(!list->children().empty());
  GetAreaList->setActive(false);
}

void UIItemInfoPopup::SetItem(std::int32_t itemId) {
  // Ignores the item that is already on top, or the back button would seem to do nothing once. The
  // same item can still occur again further down, as in 5, 8, 5.
  if (!ItemRows().GetItem(itemId) || (!trail_.empty() && trail_.back() == itemId)) return;
  trail_.push_back(itemId);
  ShowLastItem();
}

void UIItemInfoPopup::ShowLastItem() {
  RecipeArea->setActive(trail_.empty());
  SubSheet->object().setActive(!trail_.empty());
  if (!trail_.empty()) SubSheet->Show(*ItemRows().GetItem(trail_.back()));
}

void UIItemInfoPopup::OnClickBack() {
  if (!trail_.empty()) trail_.pop_back();
  ShowLastItem();
}

void UIItemInfoPopup::OnClickQuestionMark() {
  trail_.clear();
  ShowLastItem();
}

void UIItemInfoPopup::LuckeyBoxClickCallback() { Destinations::OpenEventShop(); }

Object* UIItemInfoPopup::AddEntry(std::string_view path, Object& parent) {
  Object* entry = InstancePoolManager::Instance().PopOrInstantiateFromResources(path, true);
  if (!entry) return nullptr;
  entry->setParent(&parent, false);
  entry->setLocalScale(Vec3(1));
  entries_.emplace_back(entry);
  return entry;
}

void UIItemInfoPopup::InstantiateItemImageButton(std::int32_t itemId, Object& parent) {
  if (Object* entry = AddEntry("UI/Common/UIItemInfoElement", parent))
    entry->get<UIItemInfoElement>()->Init(itemId, {this, &UIItemInfoPopup::SetItem});
}

void UIItemInfoPopup::InstantiateMapIcon(const std::string& mapIconName, Object& parent) {
  if (Object* entry = AddEntry("UI/Common/UIWorldIcon", parent)) SetSprite(*entry->get<Image>(), mapIconName);
}

void UIItemInfoPopup::DestroyAllLayoutElement() {
  // Empties the member before returning the entries, so a second call can't return them twice.
  for (Ref<Object>& entry : std::exchange(entries_, {})) ReturnToPool(entry);
}

}  // namespace talvora
