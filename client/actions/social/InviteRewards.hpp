// Rewards for having friends from the social network who also play the game. Each reward can be claimed once.
#pragma once

#include <cstdint>

#include "client/masterdata/Rewards.hpp"
#include "client/state/Reply.hpp"
#include "client/state/rules/Verdict.hpp"

namespace talvora::Actions {

// All values are 0 if there is no reward.
struct InviteReward {
  std::int32_t Index = 0;
  std::int32_t Count = 0;        // count of the reward's first item
  std::int32_t FriendCount = 0;  // number of friends required
};
// Returns the first unclaimed reward for which `playingFriends` is high enough.
InviteReward FindPendingInviteReward(std::int64_t playingFriends);
Reply<Rewards> ClaimInviteReward(const InviteReward& reward);

}  // namespace talvora::Actions
