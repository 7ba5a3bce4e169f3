// The steps of a battle that change what the player has. The fight between them is the scene's.
#pragma once

#include <vector>

#include "client/actions/Verdict.hpp"
#include "client/protocol/messages/gameplay/Battles.hpp"
#include "client/state/map/BattlefieldState.hpp"
#include "client/state/map/CartState.hpp"

namespace talvora::Actions {

using MonsterGroup = BattlefieldState::MapObjectMonsterGroup;

// It becomes the cart in use.
Verdict CanEnterDungeon(const CartState::Cart& cart, std::int32_t dungeonId);
Reply<> EnterDungeon(const CartState::Cart& cart, std::int32_t dungeonId);

Verdict CanStartBattle(const MonsterGroup& group);
Verdict StartBattle(MonsterGroup& group, std::vector<Proto_DeployedMonster> monsters);

// A bird leaves the cart in use, and is the last of GameData::GetMapObjectUnitList then. Its kind rests for a while.
Verdict CanDeploy(const MonsterGroup& group, std::int32_t unitId);
Verdict Deploy(MonsterGroup& group, std::int32_t unitId, Vec3 position, Vec3 rotation);

// What the fighters did, for the server to check.
struct BattleProof {
  std::vector<VerifyBattle> Monsters, Units;
};
// On a world map the rewards then wait for CollectBattle. In a dungeon they fly to the player at once, and it closes.
Verdict CanWinBattle(const MonsterGroup& group);
Reply<> WinBattle(MonsterGroup& group, BattleProof proof);

Verdict CanCollectBattle(const MonsterGroup& group);
Reply<> CollectBattle(MonsterGroup& group);

}  // namespace talvora::Actions
