/*
 * Fills one scrolling list per type of thing with ids from the tables, and gives the player one
 * piece of whatever is tapped. Each Add function first checks for space. Birds, piggies and items
 * then go through Gifts and are in the local state at once, but a cart is created by the server
 * and appears only after the cart list has been fetched again.
 */
#include "client/tools/debug/things/UIDebugAddThings.hpp"

#include <algorithm>
#include <iterator>

#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/protocol/messages/gameplay/Developer.hpp"
#include "client/protocol/messages/gameplay/PlayerData.hpp"
#include "client/state/Ask.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/player/PlayerGoods.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/state/village/UnitState.hpp"
#include "client/tools/debug/things/Gifts.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"

namespace talvora {
namespace {

// Collects the products of one grade by asking for every group id in the range. Both ends are
// included, so 999 groups are asked, and the result is ordered by group.
std::vector<std::int32_t> ProductIds(ItemRow::Grade grade) {
  constexpr std::int32_t FirstGroup = 2000, LastGroup = 2998;
  std::vector<std::int32_t> ids;
  for (std::int32_t group = FirstGroup; group <= LastGroup; ++group)
    std::ranges::copy(ItemRows().GetProductItemIdList(ItemGroupKind{group}, grade), std::back_inserter(ids));
  return ids;
}

std::vector<std::int32_t> IdsOf(ThingType type) {
  std::vector<std::int32_t> ids;
  switch (type) {
    case ThingType::Bird:
      for (const auto& bird : UnitRows().GetUnitList()) ids.push_back(bird->GetId());
      break;
    case ThingType::Piggy:
      // The list shows the piggies grouped by type, in this order.
      for (const PiggyType kind : {PiggyType::BABY, PiggyType::MAKE, PiggyType::COLLECT})
        std::ranges::copy(PiggyRows().GetPiggyIdListByPiggyType(kind), std::back_inserter(ids));
      break;
    case ThingType::Material:
      return ItemRows().GetMaterialItemList();
    case ThingType::ProductNormal:
      return ProductIds(ItemRow::Grade::Normal);
    case ThingType::ProductRare:
      return ProductIds(ItemRow::Grade::Rare);
    case ThingType::ProductUnique:
      return ProductIds(ItemRow::Grade::Unique);
    case ThingType::Cart:
      for (const auto& cart : CartRows().GetCartArray()) ids.push_back(cart->Id);
      break;
    case ThingType::Max:
      break;
  }
  return ids;
}

// Zero or a negative number counts as full. The player then sees a message about the given
// inventory, and the caller must not add anything.
bool HasSpace(std::int64_t emptySpace, InventoryType inventory) {
  if (emptySpace >= 1) return true;
  Shortages::Instance().ShowNotEnoughInventorySpaceMessage(inventory);
  return false;
}

void AddBird(std::int32_t id) {
  if (HasSpace(Units().GetUnitInventoryEmptySpace(), InventoryType::Unit)) Gifts::GiveBirds(id, 1);
}

void AddPiggy(std::int32_t id) {
  const auto row = PiggyRows().GetPiggy(id);
  // The row is needed for its type, because the free space is counted per piggy type. An unknown
  // id is ignored.
  if (!row) return;
  const std::int64_t room = Piggies().GetPiggyInventoryEmptySpace(row->PiggyType);
  if (HasSpace(room, ExpandMethods::ConvertInventoryType({RewardType::Piggy, id, 1}))) Gifts::GivePiggies(id, 1);
}

void AddItem(std::int32_t id, InventoryType inventory) {
  if (HasSpace(Items().GetItemInventoryEmptySpace(id), inventory)) Gifts::GiveItems(id, 1);
}

void OnCartListReceived(const GetAlllCartListResponse& answer) {
  // The carts must be set first, because the loads and the current cart that follow refer to them.
  Carts().SetCarts(answer.Carts);
  for (const Proto_CartLoaded& loaded : answer.Loadeds) Carts().SetLoaded(loaded);
  Carts().SetCart(Maps().GetCurrentCartId());
}

// Asks the server to create the cart, because the server also chooses the parking space.
void AddCart(std::int32_t id) {
  if (!HasSpace(Carts().GetCartLabEmptySpace(), InventoryType::CartLab)) return;
  const AskOptions quietly{.ShowWaiting = true, .ShowAlert = false};
  CheatCommandRequest command;
  command.CheatCommand = "cart " + std::to_string(id);
  // The list is requested only in the answer to the command, so that it can include the new cart.
  // `quietly` is captured by value, because the callback runs after this function has returned.
  Ask(command, quietly,
      [quietly](const CheatCommandResponse&) { Ask(GetAllCartListRequest(), quietly, OnCartListReceived); });
}

}  // namespace

void UIDebugAddThings::OnShown() {
  // A new cart arrives long after the tap was handled, so its list is refreshed when the carts are
  // reset.
  Listen(Carts().OnResetCarts, [this] { ListOf(Type::Cart).UpdateList(); });
  for (const Type type : {Type::Bird, Type::Piggy, Type::Material, Type::ProductNormal, Type::ProductRare,
                          Type::ProductUnique, Type::Cart}) {
    const std::vector<std::int32_t> ids = IdsOf(type);
    // The row number is an index into `ids`. The callback keeps its own copy, because it is still
    // used after this loop has ended.
    ListOf(type).SetItems(ids.size(), {this, [type, ids](int row, Object& view) {
                                         view.get<UIDebugAddThingsElement>()->Init(type, ids[row]);
                                       }});
  }
}

InfiniteScroll& UIDebugAddThings::ListOf(Type type) {
  // The order must match the values of Type, which serve as the index: value 2 selects the third
  // entry, Material. Max has no entry and must not be passed.
  const Ref<InfiniteScroll>* lists[]{&Unit, &Piggy, &Material, &ProductNormal, &ProductRare, &ProductUnique, &Cart};
  return **lists[static_cast<std::size_t>(type)];
}

void UIDebugAddThings::OnClickElement(const UIDebugAddThingsElement& element) {
  const Type type = element.Type();
  const std::int32_t id = element.Id();
  switch (type) {
    case Type::Bird:
      AddBird(id);
      break;
    case Type::Piggy:
      AddPiggy(id);
      break;
    case Type::Material:
      AddItem(id, InventoryType::Material);
      break;
    // The three grades have separate lists but share one inventory.
    case Type::ProductNormal:
    case Type::ProductRare:
    case Type::ProductUnique:
      AddItem(id, InventoryType::Product);
      break;
    case Type::Cart:
      AddCart(id);
      break;
    default:
      // Returns before ListOf, which has no list for other types.
      return;
  }
  // Birds, piggies and items are already in the local state here, so the refreshed rows can take
  // them into account.
  ListOf(type).UpdateList();
}

}  // namespace talvora
