/*
 * Leads a player's fights with monster groups from Start through the deployment of birds to the
 * spoils. A group's status, level and start time are in its MapResources entry, while the birds
 * and the result are in a separate battle field that Start creates and Reset deletes. Recovery
 * isn't timed: InfoOf notices it when the entry is next needed. The cool times are shared by all
 * battles, and CheckBattleFought also uses them to tell whether a bird has been deployed since the
 * start.
 */
#include "peers/player/MonsterGroups.hpp"

#include <algorithm>
#include <array>

#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/state/rules/Battle.hpp"
#include "client/state/rules/Gathering.hpp"

namespace talvora {
namespace {

using ActionTypes = ActingPlayer::ActionTypes;
using LoadedType = ActingPlayer::LoadedType;

// Gives -1 for a map without a layout; GetBattleState takes a negative id to mean that there is no
// such group.
std::int32_t MasterGroupIdOf(std::int64_t groupId) {
  const auto layout = MapRows().GetMapObjectComposition(MapIdOf(groupId));
  return layout ? layout->GetMonsterGroupId(groupId) : -1;
}

// Returns pointers to the times when a bird of each kind last entered a battle, in Unix milliseconds.
auto LastDeployTimes(BirdCoolTimeResponse& times) {
  // Pointers, so that StartCoolTimeAt can write to the record through them. The kind with unit id
  // 1 is at index 0.
  return std::array{&times.CoolTime_Bird1, &times.CoolTime_Bird2, &times.CoolTime_Bird3,
                    &times.CoolTime_Bird4, &times.CoolTime_Bird5, &times.CoolTime_Bird6,
                    &times.CoolTime_Bird7, &times.CoolTime_Bird8, &times.CoolTime_Bird9};
}

// Counts from StartTime and doesn't use EndTime. With a StartTime of 1000 and 60 seconds, the
// group is back at 1060.
bool HasRecovered(const Proto_MapResourceInfo& info, const MonsterTables::MonsterGroup& row, std::int64_t time) {
  return info.Status == ToNumber(MonsterGroups::Status::Regen) && info.StartTime + row.GetRegenSecondsTime() <= time;
}

}  // namespace

RowPtr<MonsterTables::MonsterGroup> MonsterGroups::RequireRow(std::int64_t groupId) const {
  const Proto_MapResourceInfo* info = player_.Record.MapObjects.MapResources.Find(groupId);
  // The level stored for the group takes precedence, so its row stays the same if the player
  // levels up during a battle. The player's level only serves for groups that have none yet.
  const std::int32_t level = info && info->Level > 0 ? info->Level : player_.Level();
  if (auto row = MonsterRows().GetMonsterGroup(MasterGroupIdOf(groupId), level)) return row;
  throw Refusal(NetworkResultCode::MISSING_OBJECT, "no such group of monsters");
}

std::optional<BattleState> MonsterGroups::GetBattleState(std::int64_t groupId, std::int64_t time) const {
  if (MasterGroupIdOf(groupId) < 0) return {};
  const auto* info = player_.Record.MapObjects.MapResources.Find(groupId);
  // Reports a recovered group as idle without changing its entry, which may still say Regen.
  if (!info || HasRecovered(*info, *RequireRow(groupId), time)) return BattleState::Idle;
  // Indexed by the stored status, so the order must match MonsterGroups::Status.
  constexpr BattleState Stages[]{BattleState::Idle, BattleState::Fight, BattleState::Won, BattleState::Resting};
  return Stages[info->Status];
}

Proto_MapResourceInfo& MonsterGroups::InfoOf(std::int64_t groupId, std::int64_t time) {
  // Comes first, so that an unknown id is refused before an entry is created for it.
  const auto row = RequireRow(groupId);
  Proto_MapResourceInfo& info = player_.Record.MapObjects.MapResources[groupId];
  info.ID = groupId;
  if (HasRecovered(info, *row, time)) info.Status = ToNumber(Status::Idle);
  // Zero means that no level has been set. A level that is there is kept.
  if (info.Level == 0) info.Level = player_.Level();
  return info;
}

std::vector<Proto_MapResourceInfo> MonsterGroups::GetGroupsOnMap(std::int32_t mapId) {
  std::vector<Proto_MapResourceInfo> groups;
  const auto layout = MapRows().GetMapObjectComposition(mapId);
  if (!layout) return groups;
  for (const auto& [groupId, id] : layout->GetMonsterGroupDictionary()) {
    Proto_MapResourceInfo& info = InfoOf(groupId, player_.Session.Now);
    // A group that is in battle or growing back keeps the level it was fought at.
    if (info.Status == ToNumber(Status::Idle)) info.Level = player_.Level();
    groups.push_back(info);
  }
  return groups;
}

void MonsterGroups::Start(std::int64_t groupId, std::int64_t time) {
  Proto_MapResourceInfo& info = InfoOf(groupId, time);
  // The client doesn't fetch a dungeon's groups before the battle, so their level is set here.
  if (DungeonRows().GetDungeon(MapIdOf(groupId))) info.Level = player_.Level();
  info.Status = ToNumber(Status::Battle);
  info.StartTime = time;
  Proto_BattleField& field = player_.Record.Battles.BattleFields[groupId];
  // Removes the birds and results of an earlier battle with the same group.
  field = {};
  field.ID = groupId;
  field.GroupId = MasterGroupIdOf(groupId);
}

// Without its battle field, the group refuses Deploy and has no spoils until Start is called
// again.
void MonsterGroups::Reset(std::int64_t groupId) {
  InfoOf(groupId, player_.Session.Now).Status = ToNumber(Status::Idle);
  std::erase_if(player_.Record.Battles.BattleFields.Entries(),
                [groupId](const auto& field) { return field.first == groupId; });
}

void MonsterGroups::Deploy(std::int64_t groupId, const Proto_DeployedUnit& unit, std::int64_t milliseconds) {
  Proto_BattleField* field = player_.Record.Battles.BattleFields.Find(groupId);
  // Tested before the cart is touched, so a refused bird stays in the cart.
  if (!field) throw Refusal(NetworkResultCode::INVALID_OBJECT_STATE, "no such battle");
  const Proto_Cart& cart = player_.CurrentCart();
  player_.SetLoaded(cart.CartId, LoadedType::Unit, unit.UnitId,
                    player_.GetLoaded(cart.CartId, LoadedType::Unit, unit.UnitId) - 1);
  field->Units.push_back(unit);
  StartCoolTimeAt(unit.UnitId, milliseconds);
}

Rewards MonsterGroups::SpoilsOf(std::int64_t groupId) const {
  const auto* field = player_.Record.Battles.BattleFields.Find(groupId);
  if (!field) return {};
  // The namespace is needed because the method hides the free function of the same name; the same
  // goes for StarsFor below.
  return talvora::SpoilsOf(BattleDrop(*RequireRow(groupId), field->StarCount, field->Rate, field->RandomGold));
}

// When a bird enters a battle, the cool time starts for all birds of its kind.
DateTime MonsterGroups::CoolTimeEndOf(std::int32_t unitId) const {
  const auto starts = LastDeployTimes(player_.Record.CoolTimes);
  // An id outside 1 to 9 has no cool time and gets a default DateTime.
  if (unitId < 1 || unitId > std::ssize(starts)) return {};
  const auto row = UnitRows().GetUnitUpgrade(unitId, Acting().GetUnitLevel(unitId));
  const std::chrono::seconds rest(row ? static_cast<std::int64_t>(row->GetCooltime()) : 0);
  // The start is in milliseconds and the rest in seconds; chrono converts them. A start at
  // 5,000,000 with 30 seconds ends at 5,030,000.
  return DateTime(std::chrono::milliseconds(*starts[static_cast<std::size_t>(unitId - 1)]) + rest);
}

// The given time only counts within the player's current second. At second 100 the range is
// 100,000 to 100,999: 99,500 becomes 100,000, while 100,400 stays.
void MonsterGroups::StartCoolTimeAt(std::int32_t unitId, std::int64_t milliseconds) {
  const auto starts = LastDeployTimes(player_.Record.CoolTimes);
  if (unitId < 1 || unitId > std::ssize(starts)) return;
  const std::int64_t time = player_.Time();
  *starts[static_cast<std::size_t>(unitId - 1)] = std::clamp(milliseconds, time * 1000, time * 1000 + 999);
}

// Takes the latest use of a bird or driver's skill and compares whole seconds. For a battle
// started at 100, 99,999 gives 99 and is refused, but 100,400 gives 100 and is enough.
void MonsterGroups::CheckBattleFought(std::int64_t groupId) {
  std::int64_t last = player_.Record.User.DriverSkill_StartTime;
  for (const std::int64_t* sortie : LastDeployTimes(player_.Record.CoolTimes)) last = std::max(last, *sortie);
  if (last / 1000 < InfoOf(groupId, player_.Session.Now).StartTime)
    throw Refusal(NetworkResultCode::REQUEST_OUT_OF_SEQUENCE, "no bird has fought in this battle");
}

std::int32_t MonsterGroups::StarsFor(std::int64_t groupId, std::int64_t endTime) {
  // The duration is in seconds: a start at 100 and an end at 145 give 45.
  return talvora::StarsFor(*RequireRow(groupId), endTime - InfoOf(groupId, endTime).StartTime);
}

// Counts the same kill three ways: for all groups, by the group's id and by its sort.
void MonsterGroups::CountKill(const MonsterTables::MonsterGroup& row) {
  player_.Count(ActionTypes::MonsterGroupKillCount_All, -1);
  player_.Count(ActionTypes::MonsterGroupKillCount_GroupId, row.GetId());
  player_.Count(ActionTypes::MonsterGroupKillCount_GroupType, static_cast<std::int32_t>(row.GetSort()));
}

}  // namespace talvora
