#pragma once

#include <cstdint>
#include <optional>

#include "client/masterdata/Currency.hpp"

namespace talvora {

// The experience that takes a player from that level to the next; 0 for the last one.
std::int64_t ExpForPlayerLevel(std::int32_t level);

// The most that a player can have of a currency. `bottleSize` is that of his star bottle, if he has one.
std::int64_t MostGoods(Currency currency, std::optional<std::int64_t> bottleSize);

// The kinds of piggies that learn a trade open one after another: how many are open at a player's level, which a row's
// PiggyUnlockId counts, and from which level on one is; 0 where none is enough.
std::int32_t OpenPiggyKinds(std::int32_t playerLevel);
std::int32_t PlayerLevelForPiggy(std::int32_t piggyId);

// The level that the camp must have for a kind to reach `level`; none where the kind has no such level. The first level
// of a bird opens the bird. A piggy is fed only while its next level is within reach.
std::optional<std::int32_t> CampLevelForPiggy(std::int32_t piggyId, std::int32_t level);
std::optional<std::int32_t> CampLevelForBird(std::int32_t unitId, std::int32_t level);
std::optional<std::int32_t> CampLevelForDriverSkill(std::int32_t unitId, std::int32_t level);

}  // namespace talvora
