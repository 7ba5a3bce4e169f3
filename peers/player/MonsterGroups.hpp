#pragma once

#include "client/masterdata/tables/MonsterTables.hpp"
#include "client/state/rules/PlayerView.hpp"
#include "peers/player/ActingPlayer.hpp"

namespace talvora {

// The monster groups on the maps, each as one player finds it.
class MonsterGroups {
 public:
  enum class Status : std::int32_t { Idle = 0, Battle = 1, BattleComplete = 2, Regen = 3 };

  explicit MonsterGroups(ActingPlayer& player) : player_(player) {}

  // For a player who enters the map. The idle groups take his level, and keep it while he stays, as the client's do.
  std::vector<Proto_MapResourceInfo> GroupsOf(std::int32_t mapId);

  // Refuses an id that is no group's.
  Record<MonsterTables::MonsterGroup> RowOf(std::int64_t groupId) const;
  // As it is at that time.
  Proto_MapResourceInfo& InfoOf(std::int64_t groupId, std::int64_t time);

  // For the checks. None for an id that is no group's.
  std::optional<BattleStage> StageOf(std::int64_t groupId, std::int64_t time) const;
  Rewards SpoilsOf(std::int64_t groupId) const;
  DateTime RestEndOf(std::int32_t unitId) const;  // UTC

  void Start(std::int64_t groupId, std::int64_t time);
  void Reset(std::int64_t groupId);
  // Takes a bird of the cart into the battle.
  void Deploy(std::int64_t groupId, const Proto_DeployedUnit& unit, std::int64_t milliseconds);
  // Refuses a victory for which neither a bird nor a driver's skill has been used since the battle began.
  void CheckFought(std::int64_t groupId);
  // Stars from 1 to 3, by how long the battle took.
  std::int32_t StarsFor(std::int64_t groupId, std::int64_t endTime);
  void CountKill(const MonsterTables::MonsterGroup& row);

 private:
  void StartCoolTime(std::int32_t unitId, std::int64_t milliseconds);

  ActingPlayer& player_;
};

}  // namespace talvora
