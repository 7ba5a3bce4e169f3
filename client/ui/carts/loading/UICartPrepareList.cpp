/*
 * Fills a scrolling list with the kinds of birds or piggies that Type selects. Refresh collects
 * the ids and gives their number to the scroll, which calls OnUpdateItem to fill the view for an
 * index. Counts are read only at that moment, so they can be newer than the ids.
 */
#include "client/ui/carts/loading/UICartPrepareList.hpp"

#include "client/events/EventActionTarget.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/state/village/UnitState.hpp"
#include "client/ui/carts/common/Shorthands.hpp"
#include "client/ui/training/piggies/PiggyKinds.hpp"

namespace talvora {

void UICartPrepareList::Init(std::int16_t cartId, Action<const UICartPrepareElement&> onTap) {
  cartId_ = cartId;
  onTap_ = std::move(onTap);
  Scroll->Clear();  // scrolls back to the start
  Refresh();
}

void UICartPrepareList::Refresh() {
  // A hidden list does no work, because OnShown refreshes it when it appears.
  if (!IsShown()) return;
  const std::vector<std::int32_t> ids = GetElementIds();
  // The callback owns a copy of the ids. Each index therefore still matches the number of items
  // given here, even if the crew changes before a view is filled.
  Scroll->SetItems(ids.size(), {this, [this, ids](int index, Object& view) { OnUpdateItem(index, ids[index], view); }});
}

void UICartPrepareList::OnUpdateItem(int index, std::int32_t id, Object& view) {
  // The name is also cleared on later entries, since a view that showed the first entry can be
  // filled again for another index.
  if (auto* target = view.get<EventActionTarget>()) target->Name = index == 0 ? FirstTarget : "";
  auto& element = *view.get<UICartPrepareElement>();
  element.OnTap = onTap_;
  if (Type == ElementType::PiggysAtHome || Type == ElementType::PiggysAtCart)
    element.InitAsPiggy(id, GetElementCount(id), GetCountAway(id));
  else
    element.InitAsBird(id, GetElementCount(id), GetCountAway(id));
}

std::vector<std::int32_t> UICartPrepareList::GetElementIds() const {
  using enum ElementType;
  std::vector<std::int32_t> ids;
  const OwnCart* cart = Carts().GetCart(cartId_);
  if (!cart) return ids;
  // The lists at home include kinds with a count of 0, which the elements show as locked or used
  // up. The lists at the cart hold just what the cart has loaded.
  if (Type == BirdsAtHome || Type == Driver) {
    for (const auto& bird : UnitRows().GetUnitList()) ids.push_back(bird->GetId());
  } else if (Type == PiggysAtHome) {
    for (const std::int32_t id : PiggyKinds::GetListed(PiggyType::COLLECT)) ids.push_back(id);
  } else if (Type == BirdsAtCart || Type == PiggysAtCart) {
    for (const auto& [id, count] : Type == BirdsAtCart ? cart->GetLoadedUnits() : cart->GetLoadedPiggys())
      ids.push_back(id);
  }
  return ids;
}

std::int64_t UICartPrepareList::GetElementCount(std::int32_t id) const {
  const OwnCart* cart = Carts().GetCart(cartId_);
  // Without a cart the switch takes the default branch, so the cases can use the pointer
  // unchecked.
  switch (cart ? Type : ElementType::Max) {
    case ElementType::BirdsAtHome:
      return Units().GetUnitCount(id, true);
    case ElementType::BirdsAtCart:
      return cart->GetLoadedUnitCount(id);
    case ElementType::PiggysAtHome:
      return Piggies().GetCollectPiggyCount(id, true);
    case ElementType::PiggysAtCart:
      return cart->GetLoadedPiggyCount(id);
    case ElementType::Driver:
      return 1;
    default:
      return 0;
  }
}

// Returns 0 unless the list shows the birds or piggies at home.
std::int64_t UICartPrepareList::GetCountAway(std::int32_t id) const {
  using LoadedType = CartState::Cart::LoadedType;
  const OwnCart* cart = Carts().GetCart(cartId_);
  // Leaves out this cart's own crew, which has its own list: with 5 of a bird on carts and 2 of
  // them on this one, 3 are away.
  if (cart && Type == ElementType::BirdsAtHome)
    return Carts().GetCrewCountOnCarts(LoadedType::Unit, id) - cart->GetLoadedUnitCount(id);
  if (cart && Type == ElementType::PiggysAtHome)
    return PiggyKinds::CountAway(id) - cart->GetLoadedPiggyCount(id);
  return 0;
}

int UICartPrepareList::GetElementIndex(std::int32_t id) const {
  const std::vector<std::int32_t> ids = GetElementIds();
  // Relies on the loaded crew being in ascending order of id. With ids 3, 7 and 9 on the cart, 7
  // gives 1, and the absent 8 gives 2, the place it would take.
  if (Type == ElementType::BirdsAtCart || Type == ElementType::PiggysAtCart)
    return static_cast<int>(std::ranges::lower_bound(ids, id) - ids.begin());
  // This order comes from master data and need not be sorted, hence the linear search. An unknown
  // id falls back to the first position.
  const auto found = std::ranges::find(ids, id);
  return found == ids.end() ? 0 : static_cast<int>(found - ids.begin());
}

}  // namespace talvora
