#pragma once

#include <cstdint>
#include <string>

#include "client/masterdata/Rewards.hpp"

namespace talvora {

// How goods, rewards and friends are called in the player's language, and which sprites stand for them. What has no
// name or sprite, or isn't in the tables, yields an empty text.
namespace ExpandMethods {

std::string ConvertString(Currency currency);
std::string GetSpriteName(Currency currency);

std::string GetString(RewardType type, std::int32_t id);
std::string GetSpriteName(RewardType type, std::int32_t id);
inline std::string GetSpriteName(const Rewards::Reward& reward) {
  return GetSpriteName(reward.RewardType, reward.RewardId);
}

// None for a reward that is no currency.
Currency ConvertCurrency(RewardType type);

// The id for a player without a name.
std::string GetFriendName(std::int64_t userId, const std::string& userName);

}  // namespace ExpandMethods

}  // namespace talvora
