#include "client/tools/debug/things/UIDebugAddThings.hpp"

#include "client/masterdata/tables/PiggyTables.hpp"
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

bool HasRoom(std::int64_t emptySpace, InventoryType inventory) {
  if (emptySpace >= 1) return true;
  Shortages::Instance().ShowNotEnoughInventorySpaceMessage(inventory);
  return false;
}

void AddBird(std::int32_t id) {
  if (HasRoom(Units().GetUnitInventoryEmptySpace(), InventoryType::Unit)) Gifts::GiveBirds(id, 1);
}

void AddPiggy(std::int32_t id) {
  const auto row = PiggyRows().GetPiggy(id);
  if (!row) return;
  const std::int64_t room = Piggies().GetPiggyInventoryEmptySpace(row->PiggyType);
  if (HasRoom(room, ExpandMethods::ConvertInventoryType({RewardType::Piggy, id, 1}))) Gifts::GivePiggies(id, 1);
}

void AddItem(std::int32_t id, InventoryType inventory) {
  if (HasRoom(Items().GetItemInventoryEmptySpace(id), inventory)) Gifts::GiveItems(id, 1);
}

void TakeCarts(const GetAlllCartListResponse& answer) {
  Carts().SetCarts(answer.Carts);
  for (const Proto_CartLoaded& loaded : answer.Loadeds) Carts().SetLoaded(loaded);
  Carts().SetCart(Maps().GetCurrentCartId());
}

// The server makes the cart, and decides where it stands.
void AddCart(std::int32_t id) {
  if (!HasRoom(Carts().GetCartLabEmptySpace(), InventoryType::CartLab)) return;
  const AskOptions quietly{.ShowWaiting = true, .ShowAlert = false};
  CheatCommandRequest command;
  command.CheatCommand = "cart " + std::to_string(id);
  Ask(command, quietly, [quietly](const CheatCommandResponse&) { Ask(GetAllCartListRequest(), quietly, TakeCarts); });
}

}  // namespace

void UIDebugAddThings::OnShown() {
  Listen(Carts().OnResetCarts, [this] { ListOf(Type::Cart).Refresh(); });
  for (const Type type : {Type::Bird, Type::Piggy, Type::Material, Type::ProductNormal, Type::ProductRare,
                          Type::ProductUnique, Type::Cart})
    ListOf(type).Init(type);
}

UIDebugAddThings::List& UIDebugAddThings::ListOf(Type type) {
  const Ref<List>* lists[]{&Unit, &Piggy, &Material, &ProductNormal, &ProductRare, &ProductUnique, &Cart};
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
    case Type::ProductNormal:
    case Type::ProductRare:
    case Type::ProductUnique:
      AddItem(id, InventoryType::Product);
      break;
    case Type::Cart:
      AddCart(id);
      break;
    default:
      return;
  }
  ListOf(type).Refresh();
}

}  // namespace talvora
