#pragma once

#include <cstdint>
#include <string>

#include "client/masterdata/Rewards.hpp"

namespace talvora {

// Names of goods, rewards and friends in the player's language, and the names of their sprites. The functions return an
// empty string if nothing is found.
namespace ExpandMethods {

std::string ConvertString(Currency currency);
std::string GetSpriteName(Currency currency);

std::string GetString(RewardType type, std::int32_t id);
std::string GetSpriteName(RewardType type, std::int32_t id);
inline std::string GetSpriteName(const Rewards::Reward& reward) {
  return GetSpriteName(reward.RewardType, reward.RewardId);
}

// Returns None if the reward isn't a currency.
Currency ConvertCurrency(RewardType type);

// Returns the id if the name is empty.
std::string GetFriendName(std::int64_t userId, const std::string& userName);

}  // namespace ExpandMethods

}  // namespace talvora
