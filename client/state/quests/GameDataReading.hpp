#pragma once

#include <cstdint>
#include <optional>
#include <span>

#include "client/state/rules/GameDataType.hpp"

namespace talvora {

// The present count of something, such as the player's gold or the carts that he has built. The parameters say which:
// a currency, an id and so on. Nothing for kinds that are no whole numbers, and where a parameter is missing.
std::optional<std::int64_t> ReadGameData(GameDataType type, std::span<const std::int64_t> parameters);

// For the target of a mission: 0 where nothing can be counted.
std::int64_t ReadGameData(std::int32_t targetType, std::int32_t targetId);

// These kinds are read like their counterparts; the event that asks subtracts the count of its start.
bool IsSinceQuestStart(GameDataType type);

}  // namespace talvora
