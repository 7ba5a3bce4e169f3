// The rewards for friends from the social network who play, too. Each is given once.
#pragma once

#include <cstdint>

#include "client/masterdata/Rewards.hpp"
#include "client/state/Reply.hpp"
#include "client/state/rules/Verdict.hpp"

namespace talvora::Actions {

// All 0 for none.
struct InviteReward {
  std::int32_t Index = 0;
  std::int32_t Count = 0;        // of its first item
  std::int32_t FriendCount = 0;  // that it takes
};
// The first that so many friends have earned, and that isn't claimed yet.
InviteReward PendingInviteReward(std::int64_t playingFriends);
// The value is what he got.
Reply<Rewards> ClaimInviteReward(const InviteReward& reward);

}  // namespace talvora::Actions
