#pragma once

#include <cstdint>
#include <functional>

namespace talvora {

struct Growth {
  std::int32_t Level = 1;
  std::int64_t Exp = 0;  // towards the next level
};

// Returns the experience that is needed to complete a level, or 0 for the last level.
using RequiredExp = std::function<std::int64_t(std::int32_t level)>;

// Adds experience to a piggy. The piggy gains at most one level, and keeps the remaining experience. Returns true if
// the piggy has gained a level.
bool AddPiggyExp(Growth& piggy, std::int64_t exp, const RequiredExp& needed);

// Levels up a player who has enough experience. Returns false otherwise.
bool LevelUpPlayer(Growth& player, std::int32_t maxLevel, const RequiredExp& needed);

// Returns `percent` percent of the amount, or the whole amount if `percent` is 0 because there is no buff.
std::int64_t ApplyBuff(std::int64_t amount, std::int64_t percent);

}  // namespace talvora
