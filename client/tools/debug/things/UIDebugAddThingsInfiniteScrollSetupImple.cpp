/*
 * Supplies an InfiniteScroll on the same object with the ids of one type of thing. Init gathers
 * the ids from the tables and updates the list. OnPostSetupItems connects the list's update
 * callback and sizes the content, and OnUpdateItem then turns an index into an entry. The index is
 * a position in ids_, so the order in which IdsOf collects the ids is the order on the screen.
 */
#include "client/tools/debug/things/UIDebugAddThingsInfiniteScrollSetupImple.hpp"

#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "engine/ui/RectTransform.hpp"

namespace talvora {
namespace {

using Grade = ItemRow::Grade;

void Append(std::vector<std::int32_t>& ids, const IdList& more) { ids.insert(ids.end(), more.begin(), more.end()); }

// Asks for each item group from 2000 to 2998, both included, and joins the results by ascending
// group.
std::vector<std::int32_t> ProductIds(Grade grade) {
  constexpr std::int32_t FirstGroup = 2000, LastGroup = 2998;
  std::vector<std::int32_t> ids;
  for (std::int32_t group = FirstGroup; group <= LastGroup; ++group)
    Append(ids, ItemRows().GetProductItemIdList(ItemGroupKind{group}, grade));
  return ids;
}

std::vector<std::int32_t> IdsOf(ThingType type) {
  std::vector<std::int32_t> ids;
  switch (type) {
    case ThingType::Bird:
      for (const auto& bird : UnitRows().GetUnitList()) ids.push_back(bird->GetId());
      break;
    case ThingType::Piggy:
      // The order of the kinds here puts BABY piggies first in the list and COLLECT piggies last.
      for (const PiggyType kind : {PiggyType::BABY, PiggyType::MAKE, PiggyType::COLLECT})
        Append(ids, PiggyRows().GetPiggyIdListByPiggyType(kind));
      break;
    case ThingType::Material:
      return ItemRows().GetMaterialItemList();
    case ThingType::ProductNormal:
      return ProductIds(Grade::Normal);
    case ThingType::ProductRare:
      return ProductIds(Grade::Rare);
    case ThingType::ProductUnique:
      return ProductIds(Grade::Unique);
    case ThingType::Cart:
      for (const auto& cart : CartRows().GetCartArray()) ids.push_back(cart->Id);
      break;
    case ThingType::Max:
      break;
  }
  return ids;
}

}  // namespace

void UIDebugAddThingsInfiniteScrollSetupImple::Init(ThingType type) {
  type_ = type;
  ids_ = IdsOf(type);
  Refresh();
}

void UIDebugAddThingsInfiniteScrollSetupImple::Refresh() {
  if (auto* list = object().get<InfiniteScroll>()) list->UpdateList();
}

void UIDebugAddThingsInfiniteScrollSetupImple::onEnabled() {
  if (auto* list = object().get<InfiniteScroll>()) list->Init();
}

void UIDebugAddThingsInfiniteScrollSetupImple::OnPostSetupItems() {
  auto* list = object().get<InfiniteScroll>();
  auto* rect = object().get<RectTransform>();
  if (!list) return;
  // Set before the check of rect, so entries get their contents even where the object has no
  // RectTransform.
  list->onUpdate = {this, &UIDebugAddThingsInfiniteScrollSetupImple::OnUpdateItem};
  if (!rect) return;
  // 40 ids with an ItemScale of 100 give a length of 4000. Init has to fill ids_ before this call,
  // or the length is 0.
  const float length = static_cast<float>(ids_.size()) * list->ItemScale();
  Vec2 size = rect->sizeDelta();
  (list->direction == InfiniteScroll::Direction::Horizontal ? size.x : size.y) = length;
  rect->setSizeDelta(size);
}

void UIDebugAddThingsInfiniteScrollSetupImple::OnUpdateItem(int index, Object& view) {
  // With 3 ids, indices 0 to 2 show an entry, while -1 and 3 hide the view. A hidden view becomes
  // active again when it gets a valid index.
  const bool exists = index >= 0 && index < std::ssize(ids_);
  view.setActive(exists);
  auto* element = exists ? view.get<UIDebugAddThingsElement>() : nullptr;
  if (element) element->Init(type_, ids_[index]);
}

}  // namespace talvora
