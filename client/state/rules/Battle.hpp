#pragma once

#include <cstdint>
#include <vector>

#include "client/masterdata/Rewards.hpp"
#include "client/masterdata/tables/MonsterTables.hpp"

namespace talvora {

// A won battle has from one to three stars.
constexpr bool IsStarCount(std::int32_t stars) {
  return stars >= 1 && stars <= MonsterTables::MonsterGroup::MaxBattleResultRank;
}

// What a win after so many seconds earns.
std::int32_t StarsFor(const MonsterTables::MonsterGroup& group, std::int64_t seconds);

// What the stars are worth for the star bottle.
std::int32_t BottleExpFor(const MonsterTables::MonsterGroup& group, std::int32_t stars);

// What a beaten group leaves on a world map. The server's `roll` picks one of the bundles for that many stars; all gold
// comes last, in one sum.
std::vector<Rewards::Reward> BattleDrop(const MonsterTables::MonsterGroup& group, std::int32_t stars, std::int32_t roll,
                                        std::int32_t extraGold);
// What it leaves in a dungeon.
Rewards::Reward DungeonChest(const MonsterTables::MonsterGroup& group, std::int32_t stars);

// What the player gets of that: only gems, gold, piggies and items can be won.
Rewards SpoilsOf(const std::vector<Rewards::Reward>& drop);

}  // namespace talvora
