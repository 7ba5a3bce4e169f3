#pragma once

#include <algorithm>
#include <vector>

#include "client/masterdata/Rewards.hpp"

namespace talvora {

// Splits a reward into up to ten nearly equal shares, whose pictures fly one after the other.
inline std::vector<Rewards::Reward> SplitIntoShares(const Rewards::Reward& reward) {
  const std::int32_t count = std::clamp(reward.RewardCount, 0, 10);
  std::vector<Rewards::Reward> shares;
  for (std::int32_t i = 0; i < count; ++i)
    shares.emplace_back(reward.RewardType, reward.RewardId, (reward.RewardCount + i) / count);
  return shares;
}

}  // namespace talvora
