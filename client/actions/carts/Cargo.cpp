#include "client/actions/carts/Cargo.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/actions/village/Birds.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/protocol/messages/gameplay/Carts.hpp"
#include "client/protocol/messages/gameplay/Dungeons.hpp"
#include "client/protocol/messages/gameplay/Items.hpp"
#include "client/protocol/messages/gameplay/Units.hpp"
#include "client/state/player/PlayerGoods.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/state/village/UnitState.hpp"

namespace talvora::Actions {
namespace {

using LoadedType = Cart::LoadedType;
using PiggyType = PiggyTables::PiggyType;

Rewards::Reward AsReward(LoadedType type, std::int32_t id, std::int64_t count) {
  const RewardType kind = type == LoadedType::Item   ? RewardType::Item
                          : type == LoadedType::Unit ? RewardType::Unit
                                                     : RewardType::Piggy;
  return {kind, id, static_cast<std::int32_t>(count)};
}

Verdict NeedsCrewKind(LoadedType type, std::int32_t id, std::int32_t count) {
  const auto piggy = type == LoadedType::Piggy ? PiggyRows().GetPiggy(id) : nullptr;
  const bool travels = type == LoadedType::Unit || (piggy && piggy->PiggyType == PiggyType::COLLECT);
  return Needs(travels && count > 0, Reason::Unknown);
}

Verdict NeedsCrew(LoadedType type, std::int32_t id, std::int64_t count, std::int64_t there) {
  return Needs(there >= count, type == LoadedType::Unit ? Reason::Bird : Reason::Piggy, id, count - there);
}

Verdict NeedsRoomAtHome(LoadedType type, std::int64_t count) {
  if (type == LoadedType::Unit) return NeedsRoom(InventoryType::Unit, Units().GetUnitInventoryEmptySpace(), count);
  return NeedsRoom(InventoryType::CollectPiggy, Piggies().GetCollectPiggyInventoryEmptySpace(), count);
}

std::vector<std::pair<LoadedType, Rewards::Reward>> GoodsOf(const Cart& cart) {
  std::vector<std::pair<LoadedType, Rewards::Reward>> goods;
  for (const LoadedType type : {LoadedType::Item, LoadedType::BabyPiggy})
    for (const auto& [id, count] : cart.Cargo().GetLoaded(type))
      if (count > 0 && (type != LoadedType::Item || !IsChest(id))) goods.emplace_back(type, AsReward(type, id, count));
  return goods;
}

}  // namespace

Verdict CanSetDriver(const Cart&, std::int32_t unitId) { return NeedsBirdUnlocked(unitId); }

Verdict SetDriver(Cart& cart, std::int32_t unitId) {
  if (const Verdict verdict = CanSetDriver(cart, unitId); !verdict) return verdict;
  cart.DriverId = unitId;
  UnitBoardingRequest request;
  request.Cart_Gid = cart.Id;
  request.UnitId = static_cast<std::int16_t>(unitId);
  Report(request);
  return {};
}

Verdict CanBoard(const Cart& cart, LoadedType type, std::int32_t id, std::int32_t count) {
  if (const Verdict verdict = NeedsCrewKind(type, id, count); !verdict) return verdict;
  const std::int64_t atHome =
      type == LoadedType::Unit ? Units().GetUnitCount(id, true) : Piggies().GetPiggyCount(id, true);
  return AllOf({NeedsIdle(cart),
                Needs(cart.GetEmptySpace(type) >= count, Reason::CartRoom, static_cast<std::int32_t>(type)),
                NeedsCrew(type, id, count, atHome)});
}

Done Board(Cart& cart, LoadedType type, std::int32_t id, std::int32_t count) {
  if (const Verdict verdict = CanBoard(cart, type, id, count); !verdict) return verdict;
  cart.AddLoadedAsync(type, id, count, true);
  if (type == LoadedType::Unit)
    Units().RemoveUnit(id, count);
  else
    Piggies().RemovePiggy(id, count);
  const Reservation place(count, [cart = Ref(cart), type, id](std::int64_t landed) {
    if (cart) cart->PendingToInventory(type, id, landed);
  });
  return Gains{{AsReward(type, id, count), place}};
}

Verdict CanAlight(const Cart& cart, LoadedType type, std::int32_t id, std::int32_t count) {
  if (const Verdict verdict = NeedsCrewKind(type, id, count); !verdict) return verdict;
  return AllOf(
      {NeedsIdle(cart), NeedsRoomAtHome(type, count), NeedsCrew(type, id, count, cart.Cargo().GetCount(type, id))});
}

Done Alight(Cart& cart, LoadedType type, std::int32_t id, std::int32_t count) {
  if (const Verdict verdict = CanAlight(cart, type, id, count); !verdict) return verdict;
  cart.RemoveLoaded(type, id, count);
  Gains gains;
  Grant(gains, AsReward(type, id, count));
  return gains;
}

Verdict CanSendCrewHome(const Cart& cart) {
  return AllOf({NeedsIdle(cart), NeedsRoomAtHome(LoadedType::Piggy, cart.TotalPiggyCount()),
                NeedsRoomAtHome(LoadedType::Unit, cart.TotalUnitCount())});
}

Verdict SendCrewHome(Cart& cart) {
  const Verdict verdict = CanSendCrewHome(cart);
  if (verdict) cart.UnloadUnitsAndPiggys();
  return verdict;
}

Verdict ReportCrew(Cart& cart) {
  if (const Verdict verdict = NeedsIdle(cart); !verdict) return verdict;
  cart.PendingAllToInventory();
  LoadPassengerRequest request;
  request.Cart_GId = cart.Id;
  const auto list = [&](LoadedType type, std::int32_t id) {
    Proto_CartLoaded& entry = request.Passengers.emplace_back();
    entry.LoadedType = static_cast<std::int8_t>(type);
    entry.Game_CartId = cart.Id;
    entry.Master_LoadedId = static_cast<std::int16_t>(id);
    entry.Amount = static_cast<std::int16_t>(cart.Cargo().GetCount(type, id));
  };
  for (const auto& bird : UnitRows().GetUnitList()) list(LoadedType::Unit, bird->GetId());
  for (const std::int32_t id : PiggyRows().GetPiggyIdListByPiggyType(PiggyType::COLLECT)) list(LoadedType::Piggy, id);
  Report(request);
  return {};
}

Verdict CanUnload(const Cart& cart) {
  if (const Verdict verdict = NeedsIdle(cart); !verdict) return verdict;
  Verdict first{Reason::WrongState};
  for (const auto& [type, goods] : GoodsOf(cart)) {
    const auto error = Self().CheckReward(goods.RewardType, goods.RewardId, 1, false);
    if (error == PlayerState::Player::RewardErrorCode::None) return {};
    if (first.Why != Reason::Room)
      first = {Reason::Room, static_cast<std::int32_t>(ExpandMethods::ConvertInventoryType(error))};
  }
  return first;
}

Done Unload(Cart& cart) {
  if (const Verdict verdict = CanUnload(cart); !verdict) return verdict;
  Gains gains;
  for (const auto& [type, goods] : GoodsOf(cart)) {
    const std::int64_t taken = Grant(gains, goods);
    if (taken == 0) continue;
    cart.RemoveLoaded(type, goods.RewardId, taken);
    MoveItemToStorageRequest request;
    request.Cart_Gid = cart.Id;
    Proto_MoveItem& entry = request.loadeds.emplace_back();
    entry.Type = static_cast<std::int8_t>(type);
    entry.Master_LoadedId = static_cast<std::int16_t>(goods.RewardId);
    entry.Amount = static_cast<std::int16_t>(taken);
    Report(request);
  }
  return gains;
}

bool IsChest(std::int32_t itemId) {
  const auto item = ItemRows().GetItem(itemId);
  return item && item->GetGroupId() == ItemTables::ItemGroup::Id::DungeonRewardBox;
}

// Nobody knows what is in it, so no inventory may be over its size.
Verdict CanOpenChest(const Cart& cart, std::int32_t itemId) {
  const auto& items = Items();
  const auto& piggies = Piggies();
  return AllOf({Needs(IsChest(itemId) && cart.GetLoadedItemCount(itemId) > 0, Reason::Unknown),
                NeedsRoom(InventoryType::Material, items.GetMaterialItemInventoryEmptySpace(), 0),
                NeedsRoom(InventoryType::Product, items.GetProductItemInventoryEmptySpace(), 0),
                NeedsRoom(InventoryType::BabyPiggy, piggies.GetBabyPiggyInventoryEmptySpace(), 0),
                NeedsRoom(InventoryType::MakePiggy, piggies.GetMakePiggyInventoryEmptySpace(), 0),
                NeedsRoomAtHome(LoadedType::Piggy, 0), NeedsRoomAtHome(LoadedType::Unit, 0)});
}

Reply<Rewards> OpenChest(Cart& cart, std::int32_t itemId) {
  if (const Verdict verdict = CanOpenChest(cart, itemId); !verdict) return NotAllowed<Rewards>(verdict);
  OpenDungeonDropBoxRequest request;
  request.cartId = cart.Id;
  request.itemId = itemId;
  return Ask(request, {.ShowWaiting = true, .ShowAlert = false})
      .map([cart = Ref(cart)](const Outcome<OpenDungeonDropBoxResponse>& answer) {
        if (answer) {
          cart->RemoveLoadedItems(answer->itemId, 1);
          Self().Reward(answer->rewards, false);
        }
        return Outcome<Rewards>{answer.Code, Rewards(answer->rewards)};
      });
}

}  // namespace talvora::Actions
