/*
 * Decides whether a dungeon can be reached and whether a cart can fight there, and reopens a
 * closed dungeon for gems. The checks don't call each other and change nothing, so a caller
 * combines those it needs. Only the server's answer to ReopenDungeon changes state.
 */
#include "client/actions/map/Dungeons.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/MonsterTables.hpp"
#include "client/protocol/messages/gameplay/Dungeons.hpp"
#include "client/state/map/DungeonState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/BuildingState.hpp"

namespace talvora::Actions {

Verdict CanReachDungeon(std::int32_t dungeonId) {
  const auto row = DungeonRows().GetDungeon(dungeonId);
  if (!row) return {Reason::Unknown};
  const auto& gates = Buildings().GetOwnBuildings(row->GetRequiredBuildingId());
  if (gates.empty()) return {Reason::PlayerLevel, 0, row->GetRequiredPlayerLevel()};
  // The early return above guarantees a first building here. Only that one is examined, even if
  // the player owns several of the kind.
  return AllOf({Check(gates.front()->Status != BuildingState::Building::State::Disable, Reason::WrongState),
                CanEnterMap(dungeonId)});
}

Verdict CanFightInDungeon(const CartState::Cart& cart) {
  return AllOf({Check(cart.GetEmptySpaceForItemAndBabyPiggy() > 0, Reason::CartRoom,
                      static_cast<std::int32_t>(CartCargo::LoadedType::Item)),
                Check(cart.TotalUnitCount() > 0, Reason::Crew, 0, 1)});
}

bool IsStrongEnoughForDungeon(const CartState::Cart& cart, std::int32_t dungeonId) {
  const auto row = DungeonRows().GetDungeon(dungeonId);
  const auto level = static_cast<std::uint32_t>(Self().Level());
  const auto group = row ? MonsterRows().GetMonsterGroup(row->GetMonsterGroupId(), level) : nullptr;
  // A dungeon without a row, or without a monster group for the player's level, counts as
  // beatable. Equal power doesn't: 500 against 500 gives false, 501 against 500 gives true.
  return !group || cart.GetBattlePower() > group->GetBattlePower();
}

Reply<> ReopenDungeon(std::int32_t dungeonId) {
  const Verdict verdict =
      AllOf({Check(SecondsUntilDungeonOpens(dungeonId) > 0, Reason::WrongState), CanReopenDungeon(dungeonId)});
  if (!verdict) return LogAndRefuse(verdict);
  DungeonRegenRequest request;
  request.MapIndex = dungeonId;
  request.CurrentTime = Timer::Now();
  return Ask(request, {.IsOnErrorRestart = true, .ShowWaiting = true}, [](const DungeonRegenResponse& answer) {
    // The record is looked up when the answer arrives, by the index that the server returns, so no
    // pointer is held during the wait.
    auto* dungeon = Dungeons().GetDungeon(answer.MapIndex);
    if (!dungeon) return;
    dungeon->SetState(DungeonState::Dungeon::State::Unlocked);
    dungeon->SetRegenTime(0);
    Self().DecreaseGoods(Currency::Gem, answer.decreased_gem);
  });
}

}  // namespace talvora::Actions
