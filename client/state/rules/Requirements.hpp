#pragma once

#include <cstdint>
#include <optional>

#include "client/masterdata/Currency.hpp"

namespace talvora {

// Returns the experience that a player needs for the next level, or 0 at the last level.
std::int64_t ExpForPlayerLevel(std::int32_t level);

// Returns the most that a player can have of a currency. `bottleSize` is the capacity of the player's star bottle, if
// there is one.
std::int64_t CurrencyLimit(Currency currency, std::optional<std::int64_t> bottleSize);

// Kinds of piggies are unlocked one after another. CountUnlockedPiggyKinds returns how many kinds are unlocked at a
// player's level. PlayerLevelForPiggy returns the level that unlocks a kind, or 0 if no level does.
std::int32_t CountUnlockedPiggyKinds(std::int32_t playerLevel);
std::int32_t PlayerLevelForPiggy(std::int32_t piggyId);

// Return the camp level that a piggy, a bird or a driver's skill needs to reach `level`. Empty if it has no such level.
std::optional<std::int32_t> CampLevelForPiggy(std::int32_t piggyId, std::int32_t level);
std::optional<std::int32_t> CampLevelForBird(std::int32_t unitId, std::int32_t level);
std::optional<std::int32_t> CampLevelForDriverSkill(std::int32_t unitId, std::int32_t level);

}  // namespace talvora
