/*
 * Decides what the player can do on a map or in a dungeon: enter, gather, fight, collect and open
 * chests. Ids of resources and groups lead to their map through MapIdOf, and the actions there use
 * the current cart. A battle goes from Idle through Fight to Won, and the checks for starting,
 * deploying, winning and collecting spoils each accept the states that suit them. Dungeons add a
 * waiting time, which SecondsUntilDungeonOpens supplies to the checks for entering and to the
 * price for reopening.
 */
#include "client/state/rules/checks/Map.hpp"

#include <algorithm>

#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/FunctionTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/masterdata/tables/SkillTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/state/rules/PlayerView.hpp"
#include "client/state/rules/checks/Carts.hpp"
#include "client/state/rules/checks/Room.hpp"

namespace talvora::Actions {
namespace {

// Goes from the resource to its map, from the map's layout to the sort of resource, and from there
// to the row. The result is null if the map has no layout, so callers must check it.
RowPtr<MapResourceRow> ResourceRowOf(std::int64_t resourceId) {
  const std::int32_t mapId = MapIdOf(resourceId);
  const auto layout = MapRows().GetMapObjectComposition(mapId);
  return layout ? MapRows().GetMapObjectResource(mapId, layout->GetResourceSort(resourceId)) : nullptr;
}

std::int64_t CountAboard(CartCargo::LoadedType type, std::int32_t id) {
  return Acting().GetLoaded(Acting().GetCurrentCartId(), type, id);
}

// A cart id below 1 means that there is no current cart.
Verdict HasCurrentCart() { return Check(Acting().GetCurrentCartId() >= 1, Reason::WrongState); }

Verdict IsBattleIn(std::int64_t groupId, BattleState state) {
  // An unknown group has no state, which equals none of the states, so it is refused as
  // WrongState.
  return AllOf({Check(Acting().GetBattleState(groupId) == state, Reason::WrongState), HasCurrentCart()});
}

}  // namespace

Verdict CanEnterMap(std::int32_t mapId) {
  // Ordinary maps are looked up before dungeons. An id found in neither table is refused as
  // Unknown.
  if (const auto map = MapRows().GetMap(mapId)) return HasPlayerLevel(map->GetOpenLevel());
  const auto dungeon = DungeonRows().GetDungeon(mapId);
  return dungeon ? HasPlayerLevel(dungeon->GetRequiredPlayerLevel()) : Verdict{Reason::Unknown};
}

std::int32_t WorkerIdAt(std::int64_t resourceId) {
  const auto row = ResourceRowOf(resourceId);
  const auto piggy = row ? PiggyRows().GetPiggyByItemGroupId(row->GetItemGroupId()) : nullptr;
  // The result is 0 if the resource has no row or no piggy belongs to its item group. CanSendPiggy
  // depends on this to refuse such resources.
  return piggy ? std::int32_t{piggy->Id} : 0;
}

Verdict CanSendPiggy(std::int64_t resourceId) {
  const std::int32_t worker = WorkerIdAt(resourceId);
  if (worker == 0) return {Reason::Unknown};
  return AllOf({CanEnterMap(MapIdOf(resourceId)), HasCurrentCart(),
                Check(Acting().GetGatherWork(resourceId).Status == GatherWork::State::Ready, Reason::WrongState),
                Check(CountAboard(CartCargo::LoadedType::Piggy, worker) > 0, Reason::Piggy, worker, 1)});
}

Verdict CanCollectYield(std::int64_t resourceId) {
  GatherWork work = Acting().GetGatherWork(resourceId);
  if (work.Status != GatherWork::State::Finished || Acting().GetCurrentCartId() < 1) return {Reason::WrongState};
  // Items that the cart would leave behind need no room: of a yield of 10 with 3 left behind, 7
  // must fit. `work` is a copy, so the subtraction doesn't touch the player's state. GetCart is
  // dereferenced here on the strength of the check for a current cart above.
  work.Yield.Items -= CountItemsLeftBehind(work.Yield, Acting().GetCart(Acting().GetCurrentCartId())->MasterId);
  return HasCartRoomFor(work.Yield);
}

Verdict CanPay(FunctionId function, FunctionPrice price) {
  const auto row = FunctionRows().GetFunction(static_cast<std::int32_t>(function));
  if (!row) return {Reason::Unknown};
  switch (price) {
    case FunctionPrice::Item:
      return HasItems(row->ItemId, row->ItemCount);
    case FunctionPrice::First:
      return AllOf({HasGoods(row->PriceType01, row->PriceValue01),
                    Check(Acting().GetFunctionUsesToday(row->Id) < row->PriceCount, Reason::AtLimit)});
    case FunctionPrice::Second:
      return HasGoods(row->PriceType02, row->PriceValue02);
  }
  // Reached if `price` is none of the values above.
  return {Reason::Unknown};
}

Verdict CanStartBattle(std::int64_t groupId) {
  const auto battle = Acting().GetBattleState(groupId);
  if (!battle) return {Reason::Unknown};
  // A battle that the player left in a dungeon can be started again.
  return AllOf({CanEnterMap(MapIdOf(groupId)), HasCurrentCart(),
                Check(*battle == BattleState::Idle || *battle == BattleState::Fight, Reason::WrongState)});
}

Verdict CanSendBird(std::int32_t unitId) {
  return AllOf({Check(CountAboard(CartCargo::LoadedType::Unit, unitId) > 0, Reason::Bird, unitId, 1),
                Check(Acting().UtcTime() >= Acting().GetCoolTimeEnd(unitId), Reason::WrongState)});
}

Verdict CanDeploy(std::int64_t groupId, std::int32_t unitId) {
  return AllOf({IsBattleIn(groupId, BattleState::Fight), CanSendBird(unitId)});
}

Verdict CanUseDriverSkill(std::int32_t unitId) {
  const auto row = UnitRows().GetUnitSkillUpgrade(unitId, static_cast<std::uint32_t>(Acting().GetSkillLevel(unitId)));
  if (!row || !SkillRows().GetSkill(row->SkillId) || !HasCurrentCart()) return {Reason::Unknown};
  // With 5 birds needed and 3 aboard, 2 are missing. With 8 aboard, the result is -3, which passes
  // the check below.
  const std::int64_t missing = row->GetNeededAboard() - CountAboard(CartCargo::LoadedType::Unit, unitId);
  return AllOf({Check(Acting().Now() >= Acting().GetDriverCoolTimeEnd(), Reason::WrongState),
                Check(missing <= 0, Reason::Bird, unitId, missing)});
}

Verdict CanWinBattle(std::int64_t groupId) {
  const std::int32_t mapId = MapIdOf(groupId);
  const bool isInDungeon = DungeonRows().GetDungeon(mapId) != nullptr;
  // CanEnterDungeon also requires the cart to be idle and the player's level to be high enough, so
  // both are checked again at the moment of victory.
  return AllOf({IsBattleIn(groupId, BattleState::Fight),
                isInDungeon ? CanEnterDungeon(Acting().GetCurrentCartId(), mapId) : Verdict{}});
}

Verdict CanCollectSpoils(std::int64_t groupId) {
  if (DungeonRows().GetDungeon(MapIdOf(groupId))) return {Reason::Unknown};
  const Verdict isWon = IsBattleIn(groupId, BattleState::Won);
  // Returns the failed verdict itself, so the caller learns whether the state or the cart was the
  // reason.
  return isWon ? HasRoomHere(Acting().GetSpoils(groupId)) : isWon;
}

std::int64_t SecondsUntilDungeonOpens(std::int32_t dungeonId) {
  // An opening time in the past gives 0, which the callers treat as open.
  return std::max<std::int64_t>(Acting().GetDungeonOpeningTime(dungeonId) - Acting().Now(), 0);
}

Verdict CanEnterDungeon(std::int32_t cartId, std::int32_t dungeonId) {
  if (!DungeonRows().GetDungeon(dungeonId)) return {Reason::Unknown};
  return AllOf({CanEnterMap(dungeonId), Check(SecondsUntilDungeonOpens(dungeonId) == 0, Reason::WrongState),
                IsCartIdle(cartId)});
}

std::int32_t PriceToReopenDungeon(std::int32_t dungeonId) {
  const auto row = DungeonRows().GetDungeon(dungeonId);
  const std::int64_t left = SecondsUntilDungeonOpens(dungeonId);
  // The price is 0 for a dungeon that is already open, so CanReopenDungeon doesn't refuse it for
  // lack of time left to skip.
  return row && left > 0 ? row->GetFinishPrice(left) : 0;
}

Verdict CanReopenDungeon(std::int32_t dungeonId) {
  return AllOf({Check(DungeonRows().GetDungeon(dungeonId) != nullptr, Reason::Unknown),
                HasGoods(Currency::Gem, PriceToReopenDungeon(dungeonId))});
}

bool IsChest(std::int32_t itemId) {
  const auto item = ItemRows().GetItem(itemId);
  // An id without a row isn't a chest, so CanUnload lets it through to its other checks.
  return item && item->GetGroupId() == ItemGroupKind::DungeonRewardBox;
}

Verdict CanOpenChest(std::int32_t cartId, std::int32_t itemId) {
  const bool isThere = IsChest(itemId) && Acting().GetLoaded(cartId, CartCargo::LoadedType::Item, itemId) > 0;
  // Asking for 0 places passes if an inventory is exactly full, as 0 >= 0, and fails if it is
  // overfull: 52 of 50 leaves -2.
  return AllOf({Check(isThere, Reason::Unknown), HasRoom(InventoryType::Material, 0),
                HasRoom(InventoryType::Product, 0), HasRoom(InventoryType::BabyPiggy, 0),
                HasRoom(InventoryType::MakePiggy, 0), HasRoom(InventoryType::CollectPiggy, 0),
                HasRoom(InventoryType::Unit, 0)});
}

}  // namespace talvora::Actions
