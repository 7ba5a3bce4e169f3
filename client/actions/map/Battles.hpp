// The steps of a battle that change what the player has. The fight between them is the scene's.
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

// It becomes the cart in use.
inline Verdict CanEnterDungeon(const CartState::Cart& cart, std::int32_t dungeonId) {
  return CanEnterDungeon(cart.Id, dungeonId);
}
Reply<> EnterDungeon(const CartState::Cart& cart, std::int32_t dungeonId);

Verdict CanStartBattle(const MonsterGroup& group);
Verdict StartBattle(MonsterGroup& group, std::vector<Proto_DeployedMonster> monsters);

// A bird leaves the cart, and its kind rests for a while. Returns its record, or null where it can't be sent.
inline Verdict CanDeploy(const MonsterGroup& group, std::int32_t unitId) {
  return CanDeploy(group.GetUniqueId(), unitId);
}
BattlefieldState::MapObjectUnit* Deploy(MonsterGroup& group, std::int32_t unitId, Vec3 position, Vec3 rotation);
void StartResting(std::int32_t unitId);

Verdict UseDriverSkill(std::int32_t unitId);

// How one side stands, and the hit points that it has lost since the last report.
void ReportMonsters(const MonsterGroup& group, std::vector<Proto_DeployedMonster> monsters, std::int32_t hpLost);
void ReportBirds(const MonsterGroup& group, std::vector<Proto_DeployedUnit> birds, std::int32_t hpLost);
Proto_DeployedUnit SnapshotOf(const BattlefieldState::MapObjectUnit& bird);
template <class Snapshot>
void SetPlace(Snapshot& snapshot, Vec3 position, Vec3 eulerAngles) {
  snapshot.PosX = position.x, snapshot.PosY = position.y, snapshot.PosZ = position.z;
  snapshot.RotX = eulerAngles.x, snapshot.RotY = eulerAngles.y, snapshot.RotZ = eulerAngles.z;
}

// A battle that is lost, or that nobody has finished. Its birds don't come back.
void GiveUpBattle(MonsterGroup& group);

// What the fighters did, for the server to check.
struct BattleProof {
  std::vector<VerifyBattle> Monsters, Units;
};
// Both replies bring the spoils: they fly to the player when that token is committed or dropped. A win on a world map
// has none yet, they wait for CollectBattle. A dungeon closes.
inline Verdict CanWinBattle(const MonsterGroup& group) { return CanWinBattle(group.GetUniqueId()); }
Reply<Reservation> WinBattle(MonsterGroup& group, BattleProof proof);

inline Verdict CanCollectBattle(const MonsterGroup& group) { return CanCollectBattle(group.GetUniqueId()); }
Reply<Reservation> CollectBattle(MonsterGroup& group);

}  // namespace talvora::Actions
