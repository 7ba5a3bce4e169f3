/*
 * Creates the records of the current map from the tables and then brings them in line with the
 * server. InitMapObject() starts with ready resources and idle groups at the player's level. The
 * map resource answer then sets each listed group's level and state, and the battle answer fills
 * in results, units and monsters. The battle answer has to be handled last, because its handling
 * depends on the group states that the first answer sets.
 */
#include "client/world/scene/MapRecords.hpp"

#include "client/actions/map/Gathering.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/protocol/messages/gameplay/Battles.hpp"
#include "client/protocol/messages/gameplay/WorldMap.hpp"
#include "client/state/Ask.hpp"
#include "client/state/GameData.hpp"
#include "client/state/map/BattlefieldState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/map/ResourceState.hpp"
#include "client/state/player/PlayerState.hpp"

namespace talvora::MapRecords {
namespace {

using Group = BattlefieldState::MapObjectMonsterGroup;

std::int32_t CurrentMapId() { return Maps().GetCurrentMapId(); }

void AddResources(const MapObjectComposition& map) {
  for (auto number = static_cast<int>(MapResourceSort::Min); number < static_cast<int>(MapResourceSort::Max);
       ++number) {
    const MapResourceSort sort{number};
    // A kind of resource without a row for this map is skipped, so not every map needs all kinds.
    if (!MapRows().GetMapObjectResource(map.GetId(), sort)) continue;
    for (const std::int64_t id : map.GetResourceUniqudIdHashSet(sort))
      Resources().AddMapObjectResource(map.GetId(), sort, id, ResourceState::MapObjectResource::State::Ready);
  }
}

// Adds the monsters of the group's level, or removes the group if the tables don't contain this level.
void AddMonstersToGroup(const Group& group, const MapObjectComposition& map) {
  const std::int64_t id = group.GetUniqueId();
  // The old monsters have to go first, or the records of the previous level would stay next to the
  // new ones.
  Battlefield().RemoveMapObjectMonsterInMonsterGroup(id);
  const auto row = group.MasterDataMonsterGroup();
  if (!row) return Battlefield().RemoveMapObjectMonsterGroup(id);
  // Pairs the map's monster ids with the row's monsters by their order. If the map lists 5 ids and
  // the row has 3 monsters, the first 3 ids get a record and the other 2 get none. MergeLayout()
  // later blanks out monsters without a record.
  for (std::int32_t place = 0; const std::int64_t monster : map.GetMonsterGroupMonsterUniqueIdList(id)) {
    if (place == row->GetMonsterIdCount()) break;
    Battlefield().AddMapObjectMonster(id, monster, row->GetMonsterId(place++),
                                      static_cast<std::int32_t>(group.GetLevel()));
  }
}

// Casts the status without a check, so the caller must have checked its range. The same StartTime
// is the start of the regeneration or of the battle, depending on the state.
void ApplyStatus(Group& group, const Proto_MapResourceInfo& info) {
  using enum Group::State;
  const Group::State state{info.Status};
  group.SetState(state);
  if (state == Regen) group.SetRegenStartTime(info.StartTime);
  if (state == Battle || state == BattleComplete) group.SetBattleStartTime(info.StartTime);
  if (state == BattleComplete) group.SetBattleFinishTime(info.EndTime);
}

void RequestRemoveBattle(std::int64_t battleField) {
  RemoveBattleRequest request;
  request.battlefield = battleField;
  Ask(request, {.IsOnErrorRestart = true, .SendImmediately = false});
}

// Updates the monsters from the server's data. Returns false, without a change, if the group is in a fight and the
// server lists different monsters.
bool RestoreMonsters(const Group& group, const Proto_BattleField& field) {
  const auto find = [&](const Proto_DeployedMonster& monster) {
    return Battlefield().GetMapObjectMonster(group.GetUniqueId(), monster.ID);
  };
  if (group.GetState() == Group::State::Battle) {
    const auto* monsters = Battlefield().GetMapObjectMonsterDictionary(group.GetUniqueId());
    // Both tests are needed. The size finds monsters that the server left out, and the search
    // finds ids that the client doesn't know. With 3 records and 2 listed monsters, the sizes
    // already differ. A missing dictionary counts as 0 monsters.
    if (field.Monsters.size() != (monsters ? monsters->size() : 0) || !std::ranges::all_of(field.Monsters, find))
      return false;
  }
  for (const Proto_DeployedMonster& deployed : field.Monsters) {
    BattlefieldState::MapObjectMonster* monster = find(deployed);
    // Outside of a fight the lists may differ, so an unknown monster is passed over and the others
    // are still updated.
    if (!monster) continue;
    monster->Hp = deployed.HP;
    monster->Position = {deployed.PosX, deployed.PosY, deployed.PosZ};
    monster->Rotation = {deployed.RotX, deployed.RotY, deployed.RotZ};
  }
  return true;
}

}  // namespace

void InitMapObject() {
  GameData::Instance().InitMapObject();
  const auto map = MapRows().GetMapObjectComposition(CurrentMapId());
  if (!map) return;
  AddResources(*map);
  // The player's level is only the starting value. The server's answer can replace it for each
  // group.
  const auto level = static_cast<std::uint32_t>(Self().Level());
  for (const auto& [uniqueId, id] : map->GetMonsterGroupDictionary())
    AddMonstersToGroup(Battlefield().AddMapObjectMonsterGroup(uniqueId, id, level, Group::State::Idle), *map);
}

Reply<> RequestMapResourceData(std::int32_t mapId) {
  return Actions::FetchMapObjects(mapId, false).map([](const Outcome<QueryMapResourceDataResponse>& answer) {
    // After a failed request the records stay as they are, and the caller still gets the code.
    if (answer) OnReceiveMapResourceDataResponse(*answer);
    return Outcome<>{answer.Code};
  });
}

Reply<> RequestBattleStatusData() {
  QueryBattleStatusDataRequest request;
  request.mapIndex = CurrentMapId();
  return Ask(request, {.IsOnErrorRestart = true, .SendImmediately = false}, &OnReceiveBattleStatusDataResponse);
}

void OnReceiveMapResourceDataResponse(const QueryMapResourceDataResponse& answer) {
  const auto map = MapRows().GetMapObjectComposition(CurrentMapId());
  if (!map) return;
  // Groups that the answer doesn't list keep this state, so an earlier fight or regeneration
  // doesn't linger.
  for (const auto& [id, group] : Battlefield().GetMapObjectMonsterGroupDictionary())
    group->SetState(Group::State::Idle);
  for (const auto& [id, info] : answer.MapResources) {
    Group* group = Battlefield().GetMapObjectMonsterGroup(id);
    if (!group || info.Status < 0 || info.Status >= static_cast<std::int32_t>(Group::State::Max)) continue;
    // Only create new monster records if the level has changed, because the monsters on the map refer to the old
    // records.
    const bool hasOtherLevel = group->GetLevel() != static_cast<std::uint32_t>(info.Level);
    // The level must be set before AddMonstersToGroup(), which reads it to find the row. That call
    // comes last because it can remove the group.
    group->SetLevel(static_cast<std::uint32_t>(info.Level));
    ApplyStatus(*group, info);
    if (hasOtherLevel) AddMonstersToGroup(*group, *map);
  }
}

void OnReceiveBattleStatusDataResponse(const QueryBattleStatusDataResponse& answer) {
  for (const auto& [id, field] : answer.BattleFields) {
    Group* group = Battlefield().GetMapObjectMonsterGroup(id);
    if (!group) continue;
    if (group->GetState() == Group::State::BattleComplete &&
        !group->SetBattleResult(field.StarCount, field.Rate, field.RandomGold))
      group->InitBattleReward();
    // Removing the units first keeps a repeated answer from adding them twice. If the monsters
    // then don't match, the group is left without units.
    Battlefield().RemoveMapObjectUnits(id);
    if (!RestoreMonsters(*group, field)) {
      RequestRemoveBattle(id);
      // The group becomes idle at once, without waiting for the reply to the removal.
      group->SetState(Group::State::Idle);
      continue;
    }
    for (const Proto_DeployedUnit& unit : field.Units)
      if (unit.HP > 0) Battlefield().AddMapObjectUnit(id, BattlefieldState::MapObjectUnit(unit));
  }
}

}  // namespace talvora::MapRecords
