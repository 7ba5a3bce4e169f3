#pragma once

#include "client/masterdata/tables/MonsterTables.hpp"
#include "client/state/rules/PlayerView.hpp"
#include "peers/player/ActingPlayer.hpp"

namespace talvora {

// The state of the monster groups on the maps for one player.
class MonsterGroups {
 public:
  enum class Status : std::int32_t { Idle = 0, Battle = 1, BattleComplete = 2, Regen = 3 };

  explicit MonsterGroups(ActingPlayer& player) : player_(player) {}

  // Returns the monster groups of a map. Call when the player enters the map: idle groups get the player's current
  // level, and keep it during the visit, as on the client.
  std::vector<Proto_MapResourceInfo> GetGroupsOnMap(std::int32_t mapId);

  // Refuses the request if there is no monster group with this id.
  RowPtr<MonsterTables::MonsterGroup> RequireRow(std::int64_t groupId) const;
  // Returns the group's state at `time`.
  Proto_MapResourceInfo& InfoOf(std::int64_t groupId, std::int64_t time);

  // Returns the state of the group's battle. Empty if there is no monster group with this id.
  std::optional<BattleState> GetBattleState(std::int64_t groupId, std::int64_t time) const;
  Rewards SpoilsOf(std::int64_t groupId) const;
  DateTime CoolTimeEndOf(std::int32_t unitId) const;  // UTC

  void Start(std::int64_t groupId, std::int64_t time);
  void Reset(std::int64_t groupId);
  // Moves a bird from the cart into the battle.
  void Deploy(std::int64_t groupId, const Proto_DeployedUnit& unit, std::int64_t milliseconds);
  // Refuses a victory if neither a bird nor a driver's skill was used in the battle.
  void CheckBattleFought(std::int64_t groupId);
  // Returns 1 to 3 stars, depending on the battle's duration.
  std::int32_t StarsFor(std::int64_t groupId, std::int64_t endTime);
  void CountKill(const MonsterTables::MonsterGroup& row);

 private:
  void StartCoolTimeAt(std::int32_t unitId, std::int64_t milliseconds);

  ActingPlayer& player_;
};

}  // namespace talvora
