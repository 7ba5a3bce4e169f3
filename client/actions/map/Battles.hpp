// The steps of a battle that change the player's state. The scene simulates the fight itself.
#pragma once

#include <vector>

#include "client/protocol/messages/gameplay/Battles.hpp"
#include "client/state/Reply.hpp"
#include "client/state/map/BattlefieldState.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/rules/Reservation.hpp"
#include "client/state/rules/checks/Map.hpp"

namespace talvora::Actions {

using MonsterGroup = BattlefieldState::MapObjectMonsterGroup;

inline Verdict CanEnterDungeon(const CartState::Cart& cart, std::int32_t dungeonId) {
  return CanEnterDungeon(cart.Id, dungeonId);
}
// Also makes the cart the player's current cart.
Reply<> EnterDungeon(const CartState::Cart& cart, std::int32_t dungeonId);

Verdict CanStartBattle(const MonsterGroup& group);
Verdict StartBattle(MonsterGroup& group, std::vector<Proto_DeployedMonster> monsters);

inline Verdict CanDeploy(const MonsterGroup& group, std::int32_t unitId) {
  return CanDeploy(group.GetUniqueId(), unitId);
}
// Moves a bird from the cart to the battlefield, and starts the cool time for birds of its kind. Returns the bird's
// record, or null if the bird can't be deployed.
BattlefieldState::MapObjectUnit* Deploy(MonsterGroup& group, std::int32_t unitId, Vec3 position, Vec3 rotation);
void StartCoolTime(std::int32_t unitId);

Verdict UseDriverSkill(std::int32_t unitId);

// Report the current state of the monsters or birds, and the hit points that they have lost since the last report.
void ReportMonsters(const MonsterGroup& group, std::vector<Proto_DeployedMonster> monsters, std::int32_t hpLost);
void ReportBirds(const MonsterGroup& group, std::vector<Proto_DeployedUnit> birds, std::int32_t hpLost);
Proto_DeployedUnit SnapshotOf(const BattlefieldState::MapObjectUnit& bird);
template <class Snapshot>
void SetTransform(Snapshot& snapshot, Vec3 position, Vec3 eulerAngles) {
  snapshot.PosX = position.x, snapshot.PosY = position.y, snapshot.PosZ = position.z;
  snapshot.RotX = eulerAngles.x, snapshot.RotY = eulerAngles.y, snapshot.RotZ = eulerAngles.z;
}

// Ends a lost or interrupted battle. The deployed birds don't return.
void GiveUpBattle(MonsterGroup& group);

// What the fighters did in the battle. The server uses this to verify the victory.
struct BattleProof {
  std::vector<VerifyBattle> Monsters, Units;
};
inline Verdict CanWinBattle(const MonsterGroup& group) { return CanWinBattle(group.GetUniqueId()); }
// Ends a battle that the player has won. In a dungeon, the reply contains the spoils. On a world map, call
// CollectSpoils to get them.
Reply<Reservation> WinBattle(MonsterGroup& group, BattleProof proof);

inline Verdict CanCollectSpoils(const MonsterGroup& group) { return CanCollectSpoils(group.GetUniqueId()); }
Reply<Reservation> CollectSpoils(MonsterGroup& group);

}  // namespace talvora::Actions
