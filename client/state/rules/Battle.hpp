#pragma once

#include <cstdint>
#include <vector>

#include "client/masterdata/Rewards.hpp"
#include "client/masterdata/tables/MonsterTables.hpp"

namespace talvora {

// A won battle has from one to three stars.
constexpr bool IsValidStarCount(std::int32_t stars) {
  return stars >= 1 && stars <= MonsterTables::MonsterGroup::MaxBattleResultRank;
}

// Returns the stars for a victory after `seconds`.
std::int32_t StarsFor(const MonsterTables::MonsterGroup& group, std::int64_t seconds);

// Returns the experience that the player's star bottle gains for a victory with this many stars.
std::int32_t BottleExpFor(const MonsterTables::MonsterGroup& group, std::int32_t stars);

// Returns the rewards that a beaten group of monsters drops on a world map. `roll` is the server's random number, which
// selects the rewards. `extraGold` is added to their gold.
std::vector<Rewards::Reward> BattleDrop(const MonsterTables::MonsterGroup& group, std::int32_t stars, std::int32_t roll,
                                        std::int32_t extraGold);
// Returns the chest that a defeated group of monsters leaves in a dungeon.
Rewards::Reward DungeonChest(const MonsterTables::MonsterGroup& group, std::int32_t stars);

// Returns the part of a drop that the player receives: only gems, gold, piggies and items.
Rewards SpoilsOf(const std::vector<Rewards::Reward>& drop);

}  // namespace talvora
