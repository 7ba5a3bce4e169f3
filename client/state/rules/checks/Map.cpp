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

Record<MapResourceRow> ResourceAt(std::int64_t placeId) {
  const std::int32_t mapId = MapIdOf(placeId);
  const auto layout = MapRows().GetMapObjectComposition(mapId);
  return layout ? MapRows().GetMapObjectResource(mapId, layout->GetResourceSort(placeId)) : nullptr;
}

std::int64_t CountAboard(CartCargo::LoadedType type, std::int32_t id) {
  return Acting().GetLoaded(Acting().GetCartInUse(), type, id);
}

Verdict NeedsCartInUse() { return Needs(Acting().GetCartInUse() >= 1, Reason::WrongState); }

Verdict NeedsStage(std::int64_t groupId, BattleStage stage) {
  return AllOf({Needs(Acting().GetBattle(groupId) == stage, Reason::WrongState), NeedsCartInUse()});
}

}  // namespace

Verdict CanEnterMap(std::int32_t mapId) {
  if (const auto map = MapRows().GetMap(mapId)) return NeedsLevel(map->GetOpenLevel());
  const auto dungeon = DungeonRows().GetDungeon(mapId);
  return dungeon ? NeedsLevel(dungeon->GetRequiredPlayerLevel()) : Verdict{Reason::Unknown};
}

std::int32_t WorkerAt(std::int64_t placeId) {
  const auto row = ResourceAt(placeId);
  const auto piggy = row ? PiggyRows().GetPiggyByItemGroupId(row->GetItemGroupId()) : nullptr;
  return piggy ? std::int32_t{piggy->Id} : 0;
}

Verdict CanSendPiggy(std::int64_t placeId) {
  const std::int32_t worker = WorkerAt(placeId);
  if (worker == 0) return {Reason::Unknown};
  return AllOf({CanEnterMap(MapIdOf(placeId)), NeedsCartInUse(),
                Needs(Acting().GetWork(placeId).At == GatherWork::Stage::Ready, Reason::WrongState),
                Needs(CountAboard(CartCargo::LoadedType::Piggy, worker) > 0, Reason::Piggy, worker, 1)});
}

Verdict CanTakeYield(std::int64_t placeId) {
  const GatherWork work = Acting().GetWork(placeId);
  if (work.At != GatherWork::Stage::Finished || Acting().GetCartInUse() < 1) return {Reason::WrongState};
  return NeedsPlacesFor(work.Yield);
}

Verdict CanPay(FunctionId function, FunctionPrice price) {
  const auto row = FunctionRows().GetFunction(static_cast<std::int32_t>(function));
  if (!row) return {Reason::Unknown};
  switch (price) {
    case FunctionPrice::Item:
      return NeedsItem(row->ItemId, row->ItemCount);
    case FunctionPrice::First:
      return AllOf({NeedsGoods(row->PriceType01, row->PriceValue01),
                    Needs(Acting().GetFunctionUsesToday(row->Id) < row->PriceCount, Reason::AtLimit)});
    case FunctionPrice::Second:
      return NeedsGoods(row->PriceType02, row->PriceValue02);
  }
  return {Reason::Unknown};
}

Verdict CanStartBattle(std::int64_t groupId) {
  const auto battle = Acting().GetBattle(groupId);
  if (!battle) return {Reason::Unknown};
  // A battle that the player left in a dungeon can be started again.
  return AllOf({CanEnterMap(MapIdOf(groupId)), NeedsCartInUse(),
                Needs(*battle == BattleStage::Idle || *battle == BattleStage::Fight, Reason::WrongState)});
}

Verdict CanSendBird(std::int32_t unitId) {
  return AllOf({Needs(CountAboard(CartCargo::LoadedType::Unit, unitId) > 0, Reason::Bird, unitId, 1),
                Needs(Acting().UtcTime() >= Acting().GetRestEnd(unitId), Reason::WrongState)});
}

Verdict CanDeploy(std::int64_t groupId, std::int32_t unitId) {
  return AllOf({NeedsStage(groupId, BattleStage::Fight), CanSendBird(unitId)});
}

Verdict CanUseDriverSkill(std::int32_t unitId) {
  const auto row = UnitRows().GetUnitSkillUpgrade(unitId, static_cast<std::uint32_t>(Acting().GetSkillLevel(unitId)));
  if (!row || !SkillRows().GetSkill(row->SkillId) || !NeedsCartInUse()) return {Reason::Unknown};
  const std::int64_t missing = row->SkillRequiredUnitCount - CountAboard(CartCargo::LoadedType::Unit, unitId);
  return AllOf({Needs(Acting().Now() >= Acting().GetDriverRestEnd(), Reason::WrongState),
                Needs(missing <= 0, Reason::Bird, unitId, missing)});
}

Verdict CanWinBattle(std::int64_t groupId) {
  const std::int32_t mapId = MapIdOf(groupId);
  const bool isInDungeon = DungeonRows().GetDungeon(mapId) != nullptr;
  return AllOf({NeedsStage(groupId, BattleStage::Fight),
                isInDungeon ? CanEnterDungeon(Acting().GetCartInUse(), mapId) : Verdict{}});
}

Verdict CanCollectBattle(std::int64_t groupId) {
  if (DungeonRows().GetDungeon(MapIdOf(groupId))) return {Reason::Unknown};
  const Verdict isWon = NeedsStage(groupId, BattleStage::Won);
  return isWon ? NeedsRoomHere(Acting().GetSpoils(groupId)) : isWon;
}

std::int64_t SecondsUntilDungeonOpens(std::int32_t dungeonId) {
  return std::max<std::int64_t>(Acting().GetDungeonOpening(dungeonId) - Acting().Now(), 0);
}

Verdict CanEnterDungeon(std::int32_t cartId, std::int32_t dungeonId) {
  if (!DungeonRows().GetDungeon(dungeonId)) return {Reason::Unknown};
  return AllOf({CanEnterMap(dungeonId), Needs(SecondsUntilDungeonOpens(dungeonId) == 0, Reason::WrongState),
                NeedsIdle(cartId)});
}

std::int32_t PriceToReopenDungeon(std::int32_t dungeonId) {
  const auto row = DungeonRows().GetDungeon(dungeonId);
  const std::int64_t left = SecondsUntilDungeonOpens(dungeonId);
  return row && left > 0 ? row->GetRemainCompletePrice(left) : 0;
}

Verdict CanReopenDungeon(std::int32_t dungeonId) {
  return AllOf({Needs(DungeonRows().GetDungeon(dungeonId) != nullptr, Reason::Unknown),
                NeedsGoods(Currency::Gem, PriceToReopenDungeon(dungeonId))});
}

bool IsChest(std::int32_t itemId) {
  const auto item = ItemRows().GetItem(itemId);
  return item && item->GetGroupId() == ItemGroupKind::DungeonRewardBox;
}

Verdict CanOpenChest(std::int32_t cartId, std::int32_t itemId) {
  const bool isThere = IsChest(itemId) && Acting().GetLoaded(cartId, CartCargo::LoadedType::Item, itemId) > 0;
  return AllOf({Needs(isThere, Reason::Unknown), NeedsRoom(InventoryType::Material, 0),
                NeedsRoom(InventoryType::Product, 0), NeedsRoom(InventoryType::BabyPiggy, 0),
                NeedsRoom(InventoryType::MakePiggy, 0), NeedsRoom(InventoryType::CollectPiggy, 0),
                NeedsRoom(InventoryType::Unit, 0)});
}

}  // namespace talvora::Actions
